import { usePubsubTopic } from '../client';
import { type RaidMessage, raid } from '../topics';

export interface RaidEvent {
  raidID: string;
  creatorID: string;
  sourceChannelID: string;
  targetChannelID: string;
  targetDisplayName: string;
  targetLogin: string;
  targetProfileImageURLTemplate: string;
  viewerCount: number;
  transitionJitterSeconds: number;
  remainingDurationSeconds: number;
  forceRaidNowSeconds: number;
  raidCreatedAt?: number;
}

const toEvent = ({ raid: sent }: RaidMessage): RaidEvent => ({
  raidID: sent.id,
  creatorID: sent.creator_id,
  sourceChannelID: sent.source_id,
  targetChannelID: sent.target_id,
  targetDisplayName: sent.target_display_name,
  targetLogin: sent.target_login,
  targetProfileImageURLTemplate: sent.target_profile_image,
  viewerCount: sent.viewer_count,
  transitionJitterSeconds: sent.transition_jitter_seconds,
  remainingDurationSeconds: sent.remaining_duration_seconds,
  forceRaidNowSeconds: sent.force_raid_now_seconds,
  ...(sent.raid_created_at !== undefined && { raidCreatedAt: sent.raid_created_at }),
});

export interface RaidServiceProps {
  channelId: string;
  onRaidStarted(raid: RaidEvent): void;
  onRaidEnded(raid: RaidEvent, ending: 'go' | 'cancel'): void;
  /** Called for every raid message, including incoming raids. */
  onRaidMessage?(message: RaidMessage): void;
}

/** Reports the raids that leave the channel. Renders nothing. */
export function RaidService(props: RaidServiceProps) {
  usePubsubTopic(raid(props.channelId), (message) => {
    props.onRaidMessage?.(message);
    if (message.raid.source_id !== props.channelId) return;
    const event = toEvent(message);
    if (message.type === 'raid_go_v2') props.onRaidEnded(event, 'go');
    else if (message.type === 'raid_cancel_v2') props.onRaidEnded(event, 'cancel');
    else props.onRaidStarted(event);
  });
  return null;
}
