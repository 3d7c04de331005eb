import type { RaidEvent } from '#app/pubsub';
import { resolveAvatarURL } from '../../../kernel';

export interface RaidHighlightPayload
  extends Omit<RaidEvent, 'targetProfileImageURLTemplate' | 'transitionJitterSeconds'> {
  targetProfileImageURL: string;
  isAnnouncing: boolean;
  isGoing: boolean;
  /** How long this viewer waits before moving, so that the raiders don't all arrive at once. */
  jitterSeconds: number;
}

export const raidEventToAnnouncingHighlightPayload = ({
  targetProfileImageURLTemplate,
  transitionJitterSeconds: _jitter,
  ...raid
}: RaidEvent): RaidHighlightPayload => ({
  ...raid,
  targetProfileImageURL: resolveAvatarURL(targetProfileImageURLTemplate),
  isAnnouncing: true,
  isGoing: false,
  jitterSeconds: 0,
});
