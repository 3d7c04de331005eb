import type { CommunityGiftPayload } from '#app/community/highlights/gifts';
import {
  type PinnedChatHighlightPayload,
  payloadFromEvent,
} from '#app/community/highlights/pinned-chat/model';
import type { RaidHighlightPayload } from '#app/community/highlights/raid/model';
import type { SharedChatSessionEvent, ShoutoutEvent } from '#app/pubsub';
import {
  buildGiftSubWireEvent,
  buildPinnedChatWireEvent,
  buildRaidWireEvent,
  buildShoutoutWireEvent,
  debugId,
} from '../fixtures';

export const buildPinnedChatPayload = (
  channelID: string,
  pinnerDisplayName: string,
): PinnedChatHighlightPayload => ({
  ...payloadFromEvent(buildPinnedChatWireEvent(channelID, pinnerDisplayName), channelID),
  pinnerBadges: {},
});

export const buildRaidPayload = (creatorID: string, targetDisplayName: string): RaidHighlightPayload => ({
  ...buildRaidWireEvent(creatorID),
  isGoing: false,
  targetChannelID: creatorID,
  targetDisplayName,
  targetLogin: targetDisplayName,
  targetProfileImageURL: '',
});

export function buildCommunityGiftPayload(): CommunityGiftPayload {
  const { giftCount, giftToLiveFollowers: _audience, ...gift } = buildGiftSubWireEvent();
  return { ...gift, mysteryGiftCount: giftCount };
}

/** The payload of a shared chat's card, which looks the participants' names up by their ids. */
export const buildSharedChatPayload = (hostChannelID: string): SharedChatSessionEvent => ({
  sessionID: debugId('sharedchat'),
  hostChannelID,
  participantChannelIDs: [hostChannelID],
});

export const buildShoutoutPayload = (broadcasterID: string): ShoutoutEvent => ({
  ...buildShoutoutWireEvent(broadcasterID),
  targetProfileImageURL: '',
});
