/*
 * Builds the cards that the community highlight simulator shows, one maker per event type. A maker
 * creates a fixture, converts it to the payload its card expects and returns the card under the
 * given view key. It leaves showing the card to the caller, but polls and predictions are
 * published on the way.
 */
import { type HighlightInput, lasting } from '#app/community/highlights';
import { pinnedChatCard } from '#app/community/highlights/pinned-chat';
import { payloadFromEvent } from '#app/community/highlights/pinned-chat/model';
import { pollCard, publishPoll } from '#app/community/highlights/poll';
import { predictionCard } from '#app/community/highlights/prediction';
import { raidCard } from '#app/community/highlights/raid';
import { shoutoutCard } from '#app/community/highlights/shoutout';
import { putSyntheticPrediction } from '#app/community/kernel';
import { predictionToPayload } from '#app/community/predictions';
import {
  buildLocalPoll,
  buildPinnedChatWireEvent,
  buildPredictionWireEvent,
  buildRaidWireEvent,
  buildShoutoutWireEvent,
  SIMULATED_EVENT_SECONDS,
} from '../fixtures';

interface HighlightSpec {
  title: string;
  /** Also publishes a poll or a prediction, so that its card keeps votes on the device. */
  makeCard(channelID: string, channelLogin: string, viewKey: string): HighlightInput;
}

export const DEBUG_COMMUNITY_HIGHLIGHT_SPECS: Readonly<Record<string, HighlightSpec>> = {
  shoutout: {
    title: 'Shoutout',
    makeCard: (channelID, _login, viewKey) => shoutoutCard(buildShoutoutWireEvent(channelID), viewKey),
  },
  raid: {
    title: 'Raid',
    // The raid fixture lacks the viewer's own choice, so isGoing is added as false. The card also
    // gets a duration in seconds, unlike the others here.
    makeCard: (channelID, _login, viewKey) =>
      raidCard(
        { ...buildRaidWireEvent(channelID), isGoing: false },
        viewKey,
        lasting(SIMULATED_EVENT_SECONDS),
      ),
  },
  poll: {
    title: 'Poll',
    // The same poll object is published and put on the card, so both refer to one poll. Building a
    // second fixture for the card could break that link.
    makeCard(channelID, channelLogin, viewKey) {
      const poll = buildLocalPoll(channelID, channelLogin);
      publishPoll(poll);
      return pollCard(poll, viewKey);
    },
  },
  prediction: {
    title: 'Prediction',
    makeCard(channelID, channelLogin, viewKey) {
      const prediction = buildPredictionWireEvent();
      putSyntheticPrediction(prediction);
      // The channel fields come last in the spread, so the open channel's ID and login win over
      // values that the converted payload may hold.
      return predictionCard({ ...predictionToPayload(prediction), channelID, channelLogin }, viewKey);
    },
  },
  pinnedChat: {
    title: 'Pinned Chat',
    makeCard: (channelID, channelLogin, viewKey) =>
      pinnedChatCard(
        payloadFromEvent(buildPinnedChatWireEvent(channelID, channelLogin), channelID),
        viewKey,
        { toggledByUser: false },
      ),
  },
};
