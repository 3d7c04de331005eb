import { buildShareResubCallout, type NewCallout } from '#app/callouts';
import { CommunityHighlightEventType, type HighlightInput, lasting } from '#app/community/highlights';
import { communityGiftCard } from '#app/community/highlights/gifts';
import { pinnedChatCard } from '#app/community/highlights/pinned-chat';
import { pollCard, publishPoll } from '#app/community/highlights/poll';
import { raidCard } from '#app/community/highlights/raid';
import { sharedChatCard } from '#app/community/highlights/shared-chat';
import { shoutoutCard } from '#app/community/highlights/shoutout';
import type { SimulatedCalloutType } from '#app/host';
import { requestToJoinKey } from '#app/pubsub';
import { buildLocalPoll, buildRequestToJoinPayload, SIMULATED_EVENT_SECONDS } from '../fixtures';
import {
  buildChatPromptCallout,
  buildCreatorAnniversariesCallout,
  buildDropEarnedCallout,
  buildWatchStreakReachedCallout,
} from './callout-fixtures';
import {
  buildCommunityGiftPayload,
  buildPinnedChatPayload,
  buildRaidPayload,
  buildSharedChatPayload,
  buildShoutoutPayload,
} from './highlight-fixtures';

interface Request {
  channelID: string;
  channelLogin: string;
  viewKey: string;
}

/** What a request shows: a private callout, or a card on the highlight stack. */
type Fixture = { callout: NewCallout } | { highlight: HighlightInput };

const celebration = (type: string) => () => ({ callout: buildCreatorAnniversariesCallout(type) });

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
    highlight: pinnedChatCard(buildPinnedChatPayload(channelID, channelLogin), viewKey, {
      toggledByUser: false,
    }),
  }),
  poll({ channelID, channelLogin, viewKey }) {
    const poll = buildLocalPoll(channelID, channelLogin);
    publishPoll(poll);
    return { highlight: pollCard(poll, viewKey) };
  },
  raid: ({ channelID, channelLogin, viewKey }) => ({
    highlight: raidCard(buildRaidPayload(channelID, channelLogin), viewKey, lasting(SIMULATED_EVENT_SECONDS)),
  }),
  'request-to-join'({ channelID, channelLogin, viewKey }) {
    const payload = buildRequestToJoinPayload(channelID, channelLogin);
    return {
      highlight: {
        id: requestToJoinKey(payload.queueID),
        viewUUID: viewKey,
        event: { type: CommunityHighlightEventType.RequestToJoinQueueOpen, payload },
        ...lasting(SIMULATED_EVENT_SECONDS),
      },
    };
  },
  'community-gift': ({ viewKey }) => ({
    highlight: communityGiftCard(buildCommunityGiftPayload(), viewKey),
  }),
  'shared-chat': ({ channelID, viewKey }) => ({
    highlight: sharedChatCard(buildSharedChatPayload(channelID), viewKey),
  }),
  shoutout: ({ channelID, viewKey }) => ({
    highlight: shoutoutCard(buildShoutoutPayload(channelID), viewKey),
  }),
};
