import type { RaidEvent } from '#app/pubsub';
import type { PinnedChatHighlightPayload } from '../../highlights/pinned-chat/model';
import type { ShoutoutHighlightPayload } from '../../highlights/shoutout/follow';

/** The pin as the pinned bar renders it. Its times are the entry's countdown, which a moderator can change. */
export interface PinnedChatPayload extends Omit<PinnedChatHighlightPayload, 'endsAtMs' | 'durationStartMs'> {
  channelLogin: string;
}

export interface PollPayload {
  pollID: string;
  title: string;
}

export interface PredictionPayload {
  predictionID: string;
  status: string;
  channelLogin?: string;
}

export interface MassGiftPayload {
  gifterDisplayName: string;
  /** The giver's login; empty for an anonymous gift. */
  gifterLogin: string;
  giftCount: number;
  tier: string;
}

export interface DropsPayload {
  campaignID: string;
  gameName?: string;
  dropName: string;
  channelLogin?: string;
  channelDisplayName?: string;
  detailsURL?: string;
  /** The campaign's end, in ISO 8601. */
  endDate?: string;
  includesSubRequirement: boolean;
  campaignIconURL?: string;
}

export interface RaidPayload
  extends Pick<
    RaidEvent,
    | 'raidID'
    | 'creatorID'
    | 'sourceChannelID'
    | 'targetChannelID'
    | 'viewerCount'
    | 'forceRaidNowSeconds'
    | 'raidCreatedAt'
  > {
  targetChannelLogin: string;
  targetChannelDisplayName: string;
  /** Viewers start out joined. `raidsLeft` knows who has left since. */
  joined: true;
}

export type SharedChatPayload =
  | { sessionType: 'start'; newParticipantChannelID?: undefined }
  | { sessionType: 'newParticipant'; newParticipantChannelID: string };

export interface JoinRequestPayload {
  queueID: string;
  acceptedViewerTypes: ('follower' | 'subscriber')[];
}

export type CreatorGoalCategory = 'follow' | 'sub' | 'zibs' | 'cheer';

export interface CreatorGoalPayload {
  goalType?: CreatorGoalCategory;
  currentAmount: number;
  targetAmount: number;
  isAchieved: boolean;
  description?: string;
}

/** Each kind's payload, by the kind's value. */
export interface EventsBarPayloads {
  'pinned-chat': PinnedChatPayload;
  poll: PollPayload;
  prediction: PredictionPayload;
  'mass-gift': MassGiftPayload;
  drops: DropsPayload;
  shoutout: ShoutoutHighlightPayload;
  raid: RaidPayload;
  'shared-chat': SharedChatPayload;
  'join-request': JoinRequestPayload;
  'creator-goal': CreatorGoalPayload;
}
