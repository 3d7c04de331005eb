import { buildShareResubCallout, type NewCallout } from '#app/callouts';
import {
  CommunityHighlightEventType,
  type HighlightAction,
  type HighlightEvent,
  lasting,
  pushHighlight,
} from '#app/community/highlights';
import { communityGiftDurationSeconds } from '#app/community/highlights/gifts';
import { pushChannelPollHighlight } from '#app/community/highlights/poll';
import { SHARED_CHAT_SECONDS } from '#app/community/highlights/shared-chat';
import { putSyntheticPoll } from '#app/community/kernel';
import { giftSubKey, requestToJoinKey, sharedChatKey } from '#app/pubsub';
import { pushPinnedChat, pushRaid, pushShoutout, SIMULATED_EVENT_SECONDS } from '../fixtures';
import type { SimulatedCalloutType } from '../names';
import {
  buildChatPromptCallout,
  buildCreatorAnniversariesCallout,
  buildDropEarnedCallout,
  buildWatchStreakReachedCallout,
} from './callout-fixtures';
import {
  buildCommunityGiftPayload,
  buildPinnedChatPayload,
  buildPollPayload,
  buildRaidPayload,
  buildRequestToJoinPayload,
  buildSharedChatPayload,
  buildShoutoutPayload,
} from './highlight-fixtures';

interface Request {
  channelID: string;
  channelLogin: string;
  viewKey: string;
}

/** What a request shows: a private callout, or a card on the highlight stack. */
type Fixture = { callout: NewCallout } | { highlight: HighlightAction };

const celebration = (type: string) => () => ({ callout: buildCreatorAnniversariesCallout(type) });

const card = (event: HighlightEvent, id: string, viewKey: string, seconds: number): Fixture => ({
  highlight: pushHighlight(event, id, viewKey, false, lasting(seconds)),
});

export const CALLOUT_FIXTURES: Record<SimulatedCalloutType, (request: Request) => Fixture> = {
  'chat-prompt-top-two': () => ({ callout: buildChatPromptCallout('top-two') }),
  'chat-prompt-top-one': () => ({ callout: buildChatPromptCallout('top-one') }),
  'chat-prompt-side': () => ({ callout: buildChatPromptCallout('side') }),
  'chat-prompt-paged': () => ({ callout: buildChatPromptCallout('paged') }),
  'drop-earned': () => ({ callout: buildDropEarnedCallout() }),
  'watch-streak-reached': () => ({ callout: buildWatchStreakReachedCallout() }),
  'share-resub': () => ({ callout: buildShareResubCallout() }),
  'partner-anniversary': celebration('PartnerAnniversaryStreamEventCelebration'),
  'affiliate-anniversary': celebration('AffiliateAnniversaryStreamEventCelebration'),
  'first-stream-anniversary': celebration('FirstStreamAnniversaryStreamEventCelebration'),
  'creator-birthday': celebration('CreatorBirthdayStreamEventCelebration'),

  'pinned-chat': ({ channelID, channelLogin, viewKey }) => ({
    highlight: pushPinnedChat(buildPinnedChatPayload(channelID, channelLogin), viewKey),
  }),
  poll({ channelID, viewKey }) {
    const payload = buildPollPayload(channelID);
    putSyntheticPoll({ ...payload, settings: null, created: true });
    return { highlight: pushChannelPollHighlight(payload, viewKey) };
  },
  raid: ({ channelID, channelLogin, viewKey }) => ({
    highlight: pushRaid(buildRaidPayload(channelID, channelLogin), viewKey),
  }),
  'request-to-join'({ channelID, channelLogin, viewKey }) {
    const payload = buildRequestToJoinPayload(channelID, channelLogin);
    const event = { type: CommunityHighlightEventType.RequestToJoinQueueOpen, payload };
    return card(event, requestToJoinKey(payload.queueID), viewKey, SIMULATED_EVENT_SECONDS);
  },
  'community-gift'({ viewKey }) {
    const payload = buildCommunityGiftPayload();
    const event = { type: CommunityHighlightEventType.CommunityGift, payload };
    return card(
      event,
      giftSubKey(payload.uuid),
      viewKey,
      communityGiftDurationSeconds(payload.mysteryGiftCount),
    );
  },
  'shared-chat'({ channelID, viewKey }) {
    const payload = buildSharedChatPayload(channelID);
    const event = { type: CommunityHighlightEventType.SharedChat, payload };
    return card(event, sharedChatKey(payload.sessionID), viewKey, SHARED_CHAT_SECONDS);
  },
  shoutout: ({ channelID, viewKey }) => ({
    highlight: pushShoutout(buildShoutoutPayload(channelID), viewKey),
  }),
};
