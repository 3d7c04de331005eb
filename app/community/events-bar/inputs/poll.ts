/*
 * Turns a poll into a bar record, and works out the winner and its share from the votes.
 */
import { type ChannelPollEvent, channelPollKey, pollStage } from '#app/pubsub';
import type { EventsBarInput } from '../store';
import { commonFields, type EventsBarInputContext } from './context';

export function toPollInput(poll: ChannelPollEvent, context: EventsBarInputContext): EventsBarInput<'poll'> {
  // The start is worked back from the time left, not taken from startedAtMs: 120 seconds with 45
  // left puts it 75 seconds before now.
  const durationMs = poll.durationSeconds * 1000;
  return {
    ...commonFields(context),
    id: channelPollKey(poll.pollID),
    type: 'poll',
    payload: { pollID: poll.pollID, title: poll.title },
    stage: pollStage(poll.status),
    createdAtMs: poll.startedAtMs || undefined,
    countdown: { durationMs, startTimeMs: context.nowMs - (durationMs - poll.remainingDurationMilliseconds) },
  };
}

/** The choice with the most votes; the first of a tie. Null while nobody has voted. */
export function winningPollChoice(choices: ChannelPollEvent['choices'], totalVotes: number) {
  // Without choices this is -Infinity and the search below finds nothing, so the result is null.
  const most = Math.max(...choices.map((choice) => choice.totalVotes));
  const winner = choices.find((choice) => choice.totalVotes === most);
  // Also keeps the division below from running with a total of zero.
  if (!winner || totalVotes <= 0) return null;
  return { title: winner.title, percent: Math.round((most / totalVotes) * 100) };
}
