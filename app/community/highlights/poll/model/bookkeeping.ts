import { isPollEnded } from '#app/pubsub';
import { createViewerKeyedMap, useKeyedValue } from '../../../kernel';
import { type ChannelPollPayload, countOf, type PollCounts } from './payload';

/** The lowest count to show for each choice, until the service's counts include the viewer's votes. */
export interface ChannelPollVoteFloor {
  choiceTotals: Readonly<Record<string, number>>;
}

export interface ChannelPollUiState {
  voted: boolean;
  votedChoiceID: string | null;
  voteFloor: ChannelPollVoteFloor | null;
}

const NOT_VOTED: ChannelPollUiState = { voted: false, votedChoiceID: null, voteFloor: null };

/** The viewer's votes by poll id. Process-wide, so that every card and sheet of a poll shows the same vote. */
const states = createViewerKeyedMap<ChannelPollUiState>();

export const getChannelPollUi = (pollID: string): ChannelPollUiState => states.get(pollID) ?? NOT_VOTED;
export const useChannelPollUi = (pollID: string): ChannelPollUiState =>
  useKeyedValue(states, pollID) ?? NOT_VOTED;

export function recordChannelPollVote(
  pollID: string,
  choiceID: string,
  delta: number,
  shownCount: number,
): void {
  const totals = getChannelPollUi(pollID).voteFloor?.choiceTotals;
  const choiceTotals = { ...totals, [choiceID]: Math.max(totals?.[choiceID] ?? 0, shownCount) + delta };
  states.set(pollID, { voted: true, votedChoiceID: choiceID, voteFloor: { choiceTotals } });
}

export function rollbackChannelPollVote(
  pollID: string,
  choiceID: string,
  previousFloor: number | undefined,
  voted: boolean,
  votedChoiceID: string | null = null,
): void {
  const state = states.get(pollID);
  if (!state) return;
  const { [choiceID]: _withdrawn, ...others } = state.voteFloor?.choiceTotals ?? {};
  const choiceTotals = previousFloor === undefined ? others : { ...others, [choiceID]: previousFloor };
  const voteFloor = Object.keys(choiceTotals).length > 0 ? { choiceTotals } : null;
  states.set(pollID, { voted, votedChoiceID, voteFloor });
}

export function setChannelPollVoted(pollID: string): void {
  const state = getChannelPollUi(pollID);
  if (!state.voted) states.set(pollID, { ...state, voted: true });
}

/** Lifts the floor once the counts have caught up, or the poll has ended. */
export function reconcileChannelPollVoteFloor(pollID: string, payload: ChannelPollPayload): void {
  const state = getChannelPollUi(pollID);
  if (!state.voteFloor) return;
  const hasCaughtUp = Object.entries(state.voteFloor.choiceTotals).every(
    ([choiceID, floor]) => floor <= countOf(payload, choiceID),
  );
  if (hasCaughtUp || isPollEnded(payload.status)) states.set(pollID, { ...state, voteFloor: null });
}

export function applyChannelPollVoteFloor(
  counts: PollCounts,
  floor: ChannelPollVoteFloor | null,
): PollCounts {
  if (!floor) return counts;
  let { totalVotes } = counts;
  const choices = counts.choices.map((choice) => {
    const raise = (floor.choiceTotals[choice.id] ?? 0) - choice.totalVotes;
    if (raise <= 0) return choice;
    totalVotes += raise;
    return { ...choice, totalVotes: choice.totalVotes + raise };
  });
  return { choices, totalVotes };
}
