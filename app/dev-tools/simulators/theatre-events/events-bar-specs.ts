/*
 * Builds the timed steps that play fake community events into the events bar. Each entry of the
 * exported table turns a channel's ID and login into steps, and a caller schedules each step by
 * its delay and hands it the bar. Fixtures and most entries are built when the steps are made,
 * while polls and predictions build their entries as each step runs, because they also publish to
 * state outside the bar. Polls, predictions and goals have a second step that moves the same event
 * on to its outcome. Pinned messages and join requests have one that takes the entry away.
 */
import { dropsEntry } from '#app/community/drops/highlight';
import {
  type EntryTexts,
  type EventsBarInput,
  type EventsBarStore,
  leavesIn,
} from '#app/community/events-bar';
import { creatorGoalEntry } from '#app/community/highlights/creator-goal';
import { massGiftEntry } from '#app/community/highlights/gifts';
import { pinnedChatEntry } from '#app/community/highlights/pinned-chat';
import { payloadFromEvent } from '#app/community/highlights/pinned-chat/model';
import * as polls from '#app/community/highlights/poll';
import * as predictions from '#app/community/highlights/prediction';
import { raidEntry } from '#app/community/highlights/raid';
import { sharedChatEntry } from '#app/community/highlights/shared-chat';
import { shoutoutEntry } from '#app/community/highlights/shoutout';
import { putSyntheticPrediction, updateSyntheticPrediction } from '#app/community/kernel';
import { predictionToPayload } from '#app/community/predictions';
import { joinRequestEntry } from '#app/community/request-to-join/highlight';
import { clock } from '#app/platform';
import { otherThan, TEST_PARTNER } from '../../test-accounts';
import {
  buildCreatorGoalWireEvent,
  buildFeaturedDrop,
  buildGiftSubWireEvent,
  buildLocalPoll,
  buildPinnedChatWireEvent,
  buildPredictionWireEvent,
  buildRaidWireEvent,
  buildRequestToJoinPayload,
  buildShoutoutWireEvent,
  debugId,
  SIMULATED_EVENT_SECONDS,
} from '../fixtures';

/**
 * Steps count their delays from the request and not from each other, so a caller can schedule each
 * one on its own, and reordering them in the array doesn't change the timing.
 */
interface Step {
  /** When the step runs, in milliseconds from the request. */
  delayMs: number;
  run(bar: EventsBarStore): void;
}

/**
 * The simulator calls makeSteps for each request, so the fixtures are built per request and the
 * steps of one run share them through their closures.
 */
interface EventsBarSpec {
  title: string;
  makeSteps(channelID: string, channelLogin: string): Step[];
}

/**
 * The fixtures give the run in seconds while step delays are in milliseconds, hence the factor of
 * 1000.
 */
const RUN_MS = SIMULATED_EVENT_SECONDS * 1000;
const GOAL_MET_AFTER_MS = 20_000;

const textsOf = (channelId: string, announcementText: string, displayText: string): EntryTexts => ({
  channelId,
  announcementText,
  displayText,
});

/**
 * The input is complete before the step is scheduled. Only the push waits, so anything that must
 * reflect the moment of the step needs its own run method, as in the prediction's ending.
 */
const show = (input: EventsBarInput): Step => ({ delayMs: 0, run: (bar) => bar.pushEvent(input) });

/** Shows an entry and removes it after its run, for the kinds that the bar doesn't expire by itself. */
const showForRun = (input: EventsBarInput): Step[] => [
  show(input),
  { delayMs: RUN_MS, run: (bar) => bar.removeEvent(input.id) },
];

function pollSteps(channelID: string, channelLogin: string): Step[] {
  const open = buildLocalPoll(channelID, channelLogin);
  // A copy with only the status and the remaining time changed. The choices and votes stay as in
  // the open poll, which is why the winner below can be taken from the open one.
  const ended = { ...open, status: 'COMPLETED', remainingDurationMilliseconds: 0 };
  const winner = polls.winningPollChoice(open);
  const result = `Results: ${winner?.title} (${winner?.percent}%)`;
  return [
    {
      delayMs: 0,
      // Publishes the poll before pushing its entry, so that the poll is already out when the bar
      // receives something that refers to it. The ending below keeps the same order.
      run(bar) {
        polls.publishPoll(open);
        const entry = polls.pollEntry(open, textsOf(channelID, 'New Poll!', open.title));
        bar.pushEvent({ ...entry, countdown: polls.openPollCountdown(open) });
      },
    },
    {
      delayMs: RUN_MS,
      // Publishes the ended copy, then pushes an entry whose leavesIn fields replace those of the
      // same name from pollEntry. They must stay last in the spread to decide when the result
      // leaves. The countdown of the open poll isn't carried over, as the entry is built anew.
      run(bar) {
        polls.publishPoll(ended);
        const entry = polls.pollEntry(ended, textsOf(channelID, 'Poll results are in!', result));
        bar.pushEvent({ ...entry, ...leavesIn(polls.ENTRY_RESULT_SECONDS) }, { again: true });
      },
    },
  ];
}

function predictionSteps(channelID: string): Step[] {
  const prediction = buildPredictionWireEvent();
  const payload = predictionToPayload(prediction);
  // The first outcome wins by convention of this simulation. The points or votes on the outcomes
  // play no part.
  const [winner] = prediction.outcomes;
  return [
    {
      delayMs: 0,
      // Stores the raw prediction but builds the entry from the converted payload, so the two
      // shapes must come from the same fixture. The later update finds the stored prediction by
      // its predictionID.
      run(bar) {
        putSyntheticPrediction(prediction);
        const texts = textsOf(channelID, 'New Prediction!', prediction.title);
        const entry = predictions.predictionEntry(payload, texts);
        bar.pushEvent({ ...entry, countdown: predictions.openPredictionCountdown(payload) });
      },
    },
    {
      delayMs: RUN_MS,
      run(bar) {
        // Read when the step runs and not when the steps are made, so the end time is the moment
        // the prediction resolves, a full run after the request.
        const endedAt = new Date(clock().now()).toISOString();
        // One object feeds both the stored prediction and the entry's payload, so the two agree on
        // status, winner and end time.
        const ending = { status: 'RESOLVED', winningOutcomeID: winner?.id, endedAt };
        updateSyntheticPrediction(prediction.predictionID, ending);
        const texts = textsOf(channelID, 'Prediction results are in!', `Results: ${winner?.title}`);
        const entry = predictions.predictionEntry({ ...payload, ...ending }, texts);
        bar.pushEvent({ ...entry, ...leavesIn(predictions.ENTRY_RESULT_SECONDS) });
      },
    },
  ];
}

function creatorGoalSteps(channelID: string): Step[] {
  const goal = buildCreatorGoalWireEvent();
  const progress = `Follow Goal ${goal.currentContributions} / ${goal.targetContributions}`;
  // Built from the same goal with the current count raised to the target, so a goal at 40 of 50
  // would be shown as 50 of 50. The original goal object stays unchanged for the starting entry.
  const met = creatorGoalEntry(
    { ...goal, currentContributions: goal.targetContributions },
    true,
    textsOf(channelID, 'Follow Goal met!', 'Follow Goal met!'),
  );
  // The second step reuses show and overrides its zero delay, so delayMs has to come after the
  // spread. Put before it, both entries would be pushed at once.
  return [
    show(creatorGoalEntry(goal, false, textsOf(channelID, 'Follow Goal starting!', progress))),
    { ...show(met), delayMs: GOAL_MET_AFTER_MS },
  ];
}

/**
 * The key is the type that a request names, and the titles and keys also feed the list of
 * simulated events. A key that the highlight table has too makes one request concern both
 * surfaces.
 */
export const DEBUG_EVENTS_BAR_SPECS: Readonly<Record<string, EventsBarSpec>> = {
  shoutout: {
    title: 'Shoutout',
    makeSteps(channelID) {
      const shoutout = buildShoutoutWireEvent(channelID);
      const text = `Shoutout to ${shoutout.targetDisplayName}`;
      return [show(shoutoutEntry(shoutout, textsOf(channelID, 'New shoutout!', text)))];
    },
  },
  raid: {
    title: 'Raid',
    makeSteps(channelID) {
      const raid = buildRaidWireEvent(channelID);
      const text = `Raiding ${raid.targetDisplayName} with ${raid.viewerCount} viewers`;
      return [show(raidEntry(raid, textsOf(channelID, 'Raid starting soon!', text)))];
    },
  },
  poll: { title: 'Poll', makeSteps: pollSteps },
  prediction: { title: 'Prediction', makeSteps: predictionSteps },
  pinnedChat: {
    title: 'Pinned Chat',
    // The wire event is converted first, and the text shown is the body of the converted pin, so
    // the entry and its text can't differ.
    makeSteps(channelID, channelLogin) {
      const pin = payloadFromEvent(buildPinnedChatWireEvent(channelID, channelLogin), channelID);
      return showForRun(pinnedChatEntry(pin, textsOf(channelID, 'New pinned message!', pin.body)));
    },
  },
  massGift: {
    title: 'Mass Gift',
    makeSteps(channelID) {
      const gift = buildGiftSubWireEvent();
      const text = `${gift.gifterDisplayName} gifted ${gift.giftCount} subs`;
      return [show(massGiftEntry(gift, textsOf(channelID, `${gift.giftCount} Subs Gifted`, text)))];
    },
  },
  drops: {
    title: 'Drops',
    // The end date is passed on from the drop itself, so the entry's context and the reward
    // describe the same campaign period.
    makeSteps(channelID, channelLogin) {
      const drop = buildFeaturedDrop();
      const texts = textsOf(channelID, 'Drops are on!', `Earn ${drop.rewardName}`);
      return [show(dropsEntry(drop, { channelLogin, endDate: drop.endDate }, texts))];
    },
  },
  sharedChat: {
    title: 'Shared Chat',
    makeSteps(channelID) {
      // The open channel is both the host and the first participant. The second comes from
      // otherThan, which is given the open channel's ID along with the partner account.
      const session = {
        sessionID: debugId('sharedchat'),
        hostChannelID: channelID,
        participantChannelIDs: [channelID, otherThan(channelID, TEST_PARTNER).id],
      };
      const texts = textsOf(channelID, 'Shared Chat started!', 'Shared Chat started');
      return [show(sharedChatEntry(session, { sessionType: 'start' }, texts))];
    },
  },
  joinRequest: {
    title: 'Join Request',
    makeSteps(channelID, channelLogin) {
      const texts = textsOf(channelID, 'Call-ins are on!', 'Call-ins are on. Join the stream!');
      return showForRun(joinRequestEntry(buildRequestToJoinPayload(channelID, channelLogin), texts));
    },
  },
  creatorGoal: { title: 'Creator Goal', makeSteps: creatorGoalSteps },
};
