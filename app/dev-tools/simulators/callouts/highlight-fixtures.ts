import type { CommunityGiftPayload } from '#app/community/highlights/gifts';
import {
  type PinnedChatHighlightPayload,
  payloadFromEvent,
} from '#app/community/highlights/pinned-chat/model';
import { type ChannelPollPayload, channelPollEventToPayload } from '#app/community/highlights/poll';
import {
  type RaidHighlightPayload,
  raidEventToAnnouncingHighlightPayload,
} from '#app/community/highlights/raid/model';
import {
  type ShoutoutHighlightPayload,
  shoutoutEventToHighlightPayload,
} from '#app/community/highlights/shoutout/follow';
import type { RtjQueuePayload } from '#app/community/request-to-join/highlight';
import type { SharedChatSessionEvent } from '#app/pubsub';
import {
  buildGiftSubWireEvent,
  buildPinnedChatWireEvent,
  buildPollWireEvent,
  buildQueueWireEvent,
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

export const buildPollPayload = (channelID: string): ChannelPollPayload =>
  channelPollEventToPayload(buildPollWireEvent(), undefined, channelID);

export const buildRaidPayload = (creatorID: string, targetDisplayName: string): RaidHighlightPayload => ({
  ...raidEventToAnnouncingHighlightPayload(buildRaidWireEvent(creatorID)),
  targetChannelID: creatorID,
  targetDisplayName,
  targetLogin: targetDisplayName,
  targetProfileImageURL: '',
});

export const buildRequestToJoinPayload = (channelID: string, channelLogin: string): RtjQueuePayload => ({
  ...buildQueueWireEvent(),
  channelID,
  channelLogin,
  minSubscriptionLength: 0,
  minFollowingLength: 0,
  currentUserID: undefined,
  isViewerInvited: false,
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

export const buildShoutoutPayload = (broadcasterID: string): ShoutoutHighlightPayload => ({
  ...shoutoutEventToHighlightPayload(buildShoutoutWireEvent(broadcasterID)),
  targetProfileImageURL: '',
});
