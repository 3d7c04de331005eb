import type { HighlightAction } from '#app/community/highlights';
import { payloadFromEvent } from '#app/community/highlights/pinned-chat/model';
import { channelPollEventToPayload, pushChannelPollHighlight } from '#app/community/highlights/poll';
import { pushCommunityPredictionHighlight } from '#app/community/highlights/prediction';
import { raidEventToAnnouncingHighlightPayload } from '#app/community/highlights/raid/model';
import { shoutoutEventToHighlightPayload } from '#app/community/highlights/shoutout/follow';
import { putSyntheticPoll, putSyntheticPrediction } from '#app/community/kernel';
import { predictionToPayload } from '#app/community/predictions';
import {
  buildPinnedChatWireEvent,
  buildPollWireEvent,
  buildPredictionWireEvent,
  buildRaidWireEvent,
  buildShoutoutWireEvent,
  pushPinnedChat,
  pushRaid,
  pushShoutout,
} from '../fixtures';

interface HighlightSpec {
  title: string;
  /** A poll or prediction also enters the synthetic store, so that its card keeps votes on the device. */
  makeAction(channelID: string, channelLogin: string, viewKey: string): HighlightAction;
}

export const DEBUG_COMMUNITY_HIGHLIGHT_SPECS: Readonly<Record<string, HighlightSpec>> = {
  shoutout: {
    title: 'Shoutout',
    makeAction: (channelID, _login, viewKey) =>
      pushShoutout(shoutoutEventToHighlightPayload(buildShoutoutWireEvent(channelID)), viewKey),
  },
  raid: {
    title: 'Raid',
    makeAction: (channelID, _login, viewKey) =>
      pushRaid(raidEventToAnnouncingHighlightPayload(buildRaidWireEvent(channelID)), viewKey),
  },
  poll: {
    title: 'Poll',
    makeAction(channelID, _login, viewKey) {
      const poll = buildPollWireEvent();
      putSyntheticPoll(poll);
      return pushChannelPollHighlight(channelPollEventToPayload(poll, undefined, channelID), viewKey);
    },
  },
  prediction: {
    title: 'Prediction',
    makeAction(channelID, channelLogin, viewKey) {
      const prediction = buildPredictionWireEvent();
      putSyntheticPrediction(prediction);
      const payload = { ...predictionToPayload(prediction), channelID, channelLogin };
      return pushCommunityPredictionHighlight(payload, viewKey);
    },
  },
  pinnedChat: {
    title: 'Pinned Chat',
    makeAction: (channelID, channelLogin, viewKey) =>
      pushPinnedChat(payloadFromEvent(buildPinnedChatWireEvent(channelID, channelLogin), channelID), viewKey),
  },
};
