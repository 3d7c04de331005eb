export { PollBallot } from './ballot';
export { winningChoices } from './choice-rows';
export { type PollVote, usePollVote } from './use-poll-vote';
export { WinnerTrophy } from './winner-trophy';
