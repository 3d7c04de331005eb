import {
  ENDED_LIFETIME_SECONDS,
  type EventsBarAction,
  type EventsBarInput,
  pushEvent,
  removeEvent,
} from '#app/community/events-bar';
import {
  type EventsBarInputContext,
  pinFromEvent,
  toCreatorGoalInput,
  toCreatorGoalMetInput,
  toDropsInput,
  toJoinRequestInput,
  toMassGiftInput,
  toPinnedChatInput,
  toPollInput,
  toPredictionInput,
  toRaidInput,
  toSharedChatInput,
  toShoutoutInput,
  winningPollChoice,
} from '#app/community/events-bar/inputs';
import { putSyntheticPoll, putSyntheticPrediction, updateSyntheticPrediction } from '#app/community/kernel';
import { clock } from '#app/platform';
import { otherThan, TEST_PARTNER } from '../../test-accounts';
import {
  buildCreatorGoalWireEvent,
  buildFeaturedDrop,
  buildGiftSubWireEvent,
  buildPinnedChatWireEvent,
  buildPollWireEvent,
  buildPredictionWireEvent,
  buildQueueWireEvent,
  buildRaidWireEvent,
  buildShoutoutWireEvent,
  debugId,
  SIMULATED_EVENT_SECONDS,
} from '../fixtures';

interface Step {
  /** When the step runs, in milliseconds from the request. */
  delayMs: number;
  action: EventsBarAction;
  /** Runs before the action, and stores what the entry's sheet reads. */
  sync?(): void;
}

interface EventsBarSpec {
  title: string;
  makeSteps(channelID: string, channelLogin: string): Step[];
}

const RUN_MS = SIMULATED_EVENT_SECONDS * 1000;
const GOAL_MET_AFTER_MS = 20_000;

/** An adapter's context for a step that runs after `delayMs`. */
const contextOf = (
  channelId: string,
  announcementText: string,
  displayText: string,
  delayMs = 0,
): EventsBarInputContext => ({ channelId, announcementText, displayText, nowMs: clock().now() + delayMs });

const show = (input: EventsBarInput, sync?: () => void): Step => ({
  delayMs: 0,
  action: pushEvent(input),
  sync,
});

/** Shows an entry and removes it after its run, for the kinds that the bar doesn't expire by itself. */
const showForRun = (input: EventsBarInput): Step[] => [
  show(input),
  { delayMs: RUN_MS, action: removeEvent(input.id) },
];

function showResult(input: EventsBarInput<'poll' | 'prediction'>, delayMs: number, sync: () => void): Step[] {
  const durationMs = ENDED_LIFETIME_SECONDS[input.type] * 1000;
  const countdown = { startTimeMs: clock().now() + delayMs, durationMs };
  return [
    { delayMs, action: pushEvent({ ...input, countdown }), sync },
    { delayMs: delayMs + durationMs, action: removeEvent(input.id) },
  ];
}

function pollSteps(channelID: string): Step[] {
  const poll = buildPollWireEvent();
  const ended = { ...poll, status: 'COMPLETED', remainingDurationMilliseconds: 0 };
  const winner = winningPollChoice(poll.choices, poll.totalVotes);
  const result = `Results: ${winner?.title} (${winner?.percent}%)`;
  return [
    show(toPollInput(poll, contextOf(channelID, 'New Poll!', poll.title)), () => putSyntheticPoll(poll)),
    ...showResult(toPollInput(ended, contextOf(channelID, 'Poll results are in!', result)), RUN_MS, () =>
      putSyntheticPoll(ended),
    ),
  ];
}

function predictionSteps(channelID: string, channelLogin: string): Step[] {
  const prediction = buildPredictionWireEvent();
  const [winner] = prediction.outcomes;
  const endedAt = new Date(clock().now() + RUN_MS).toISOString();
  const ending = { status: 'RESOLVED', winningOutcomeID: winner?.id, endedAt };
  const opened = contextOf(channelID, 'New Prediction!', prediction.title);
  const resolved = contextOf(channelID, 'Prediction results are in!', `Results: ${winner?.title}`);
  return [
    show(toPredictionInput(prediction, opened, channelLogin), () => putSyntheticPrediction(prediction)),
    ...showResult(toPredictionInput({ ...prediction, ...ending }, resolved, channelLogin), RUN_MS, () =>
      updateSyntheticPrediction(prediction.predictionID, ending),
    ),
  ];
}

function creatorGoalSteps(channelID: string): Step[] {
  const goal = buildCreatorGoalWireEvent();
  const progress = `Follow Goal ${goal.currentContributions} / ${goal.targetContributions}`;
  const met = toCreatorGoalMetInput(
    { ...goal, currentContributions: goal.targetContributions },
    contextOf(channelID, 'Follow Goal met!', 'Follow Goal met!', GOAL_MET_AFTER_MS),
  );
  return [
    show(toCreatorGoalInput(goal, contextOf(channelID, 'Follow Goal starting!', progress))),
    { delayMs: GOAL_MET_AFTER_MS, action: pushEvent(met) },
  ];
}

export const DEBUG_EVENTS_BAR_SPECS: Readonly<Record<string, EventsBarSpec>> = {
  shoutout: {
    title: 'Shoutout',
    makeSteps(channelID) {
      const shoutout = buildShoutoutWireEvent(channelID);
      const text = `Shoutout to ${shoutout.targetDisplayName}`;
      return [show(toShoutoutInput(shoutout, contextOf(channelID, 'New shoutout!', text)))];
    },
  },
  raid: {
    title: 'Raid',
    makeSteps(channelID) {
      const raid = buildRaidWireEvent(channelID);
      const text = `Raiding ${raid.targetDisplayName} with ${raid.viewerCount} viewers`;
      return [show(toRaidInput(raid, contextOf(channelID, 'Raid starting soon!', text)))];
    },
  },
  poll: { title: 'Poll', makeSteps: pollSteps },
  prediction: { title: 'Prediction', makeSteps: predictionSteps },
  pinnedChat: {
    title: 'Pinned Chat',
    makeSteps(channelID, channelLogin) {
      const pin = pinFromEvent(buildPinnedChatWireEvent(channelID, channelLogin), channelID);
      const context = contextOf(channelID, 'New pinned message!', pin.body);
      return showForRun(toPinnedChatInput(pin, { ...context, channelLogin }));
    },
  },
  massGift: {
    title: 'Mass Gift',
    makeSteps(channelID) {
      const gift = buildGiftSubWireEvent();
      const text = `${gift.gifterDisplayName} gifted ${gift.giftCount} subs`;
      return [show(toMassGiftInput(gift, contextOf(channelID, `${gift.giftCount} Subs Gifted`, text)))];
    },
  },
  drops: {
    title: 'Drops',
    makeSteps(channelID, channelLogin) {
      const drop = buildFeaturedDrop();
      const context = contextOf(channelID, 'Drops are on!', `Earn ${drop.rewardName}`);
      return [show(toDropsInput(drop, { ...context, channelLogin, endDate: drop.endDate }))];
    },
  },
  sharedChat: {
    title: 'Shared Chat',
    makeSteps(channelID) {
      const session = {
        sessionID: debugId('sharedchat'),
        hostChannelID: channelID,
        participantChannelIDs: [channelID, otherThan(channelID, TEST_PARTNER).id],
      };
      const context = contextOf(channelID, 'Shared Chat started!', 'Shared Chat started');
      return [show(toSharedChatInput(session, { sessionType: 'start' }, context))];
    },
  },
  joinRequest: {
    title: 'Join Request',
    makeSteps(channelID) {
      const context = contextOf(channelID, 'Call-ins are on!', 'Call-ins are on. Join the stream!');
      return showForRun(toJoinRequestInput(buildQueueWireEvent(), context));
    },
  },
  creatorGoal: { title: 'Creator Goal', makeSteps: creatorGoalSteps },
};
