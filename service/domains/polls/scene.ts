/*
 * Plays a poll as a generator that yields the seconds to wait before its next step. It stores and
 * announces the poll, lets the crowd vote at each tick, then completes and archives it. All steps
 * change the one stored object, so votes cast between ticks through castVote add to the same
 * totals.
 */
import type { Stage } from '../../part';
import { below, crowdOf, pick } from '../../push/chance';
import { pointsSettingsOf } from '../channel-points';
import { publishPoll, storePoll } from './actions';
import { pollsOf } from './state';

const TICK_SECONDS = 3;
const RESULT_SECONDS = 60;
const QUESTIONS: [question: string, ...choices: string[]][] = [
  ['Where to next?', 'The harbour', 'The old quarry', 'Back to the start'],
  ['One more round?', 'Obviously', 'Go to bed'],
  ['What do we listen to?', 'Something slow', 'Something loud', 'Nothing, just talk'],
  ['Was that luck?', 'Luck', 'Skill', 'A bug'],
  ['Snack break?', 'Yes, five minutes', 'No, play on'],
  ['Which ending do we try first?', 'The kind one', 'The strange one', 'The sad one'],
];

/** A poll from start to end. Option: `seconds`. */
export function* playPoll(stage: Stage): Generator<number, void> {
  const { world, channel, newId, options } = stage;
  const [title, ...choices] = pick(world, QUESTIONS);
  // Missing, non-numeric or zero seconds give NaN or 0, and one of the usual lengths is picked
  // instead.
  const durationSeconds = Math.round(Number(options.seconds)) || pick(world, [60, 90, 120]);
  const id = newId('poll');
  const poll = storePoll(world, channel, {
    id,
    title,
    status: 'ACTIVE',
    choices: choices.map((name, index) => ({ id: `${id}-choice-${index + 1}`, title: name, totalVotes: 0 })),
    durationSeconds,
    remainingDurationMilliseconds: durationSeconds * 1000,
    startedAt: new Date(world.now()).toISOString(),
    settings: { communityPointsVotes: { isEnabled: pointsSettingsOf(world, channel).isEnabled, cost: 100 } },
  });
  publishPoll(stage, poll, 'POLL_CREATE');

  while (poll.remainingDurationMilliseconds > 0) {
    // The last tick is cut to what is left: 10 seconds run as 3, 3, 3 and 1, so the loop ends at
    // exactly 0.
    const seconds = Math.min(TICK_SECONDS, poll.remainingDurationMilliseconds / 1000);
    yield seconds;
    poll.remainingDurationMilliseconds -= seconds * 1000;
    // The first choice is what the channel hopes for.
    for (const choice of poll.choices) {
      // The first choice gets twice the bound of the others.
      choice.totalVotes += below(world, crowdOf(stage) * (choice === poll.choices[0] ? 2 : 1));
    }
    publishPoll(stage, poll, 'POLL_UPDATE');
  }
  poll.status = 'COMPLETED';
  publishPoll(stage, poll, 'POLL_COMPLETE');
  yield RESULT_SECONDS;
  poll.status = 'ARCHIVED';
  // Another poll may have taken the channel's place during the result time, and that one must
  // stay. Removing comes before the message, so whoever queries on POLL_ARCHIVE no longer finds
  // this poll.
  if (pollsOf(world).get(channel.id) === poll) pollsOf(world).delete(channel.id);
  publishPoll(stage, poll, 'POLL_ARCHIVE');
}
