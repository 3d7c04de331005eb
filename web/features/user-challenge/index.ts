export { parseChallenge } from './challenge';
export { ChallengeFlow } from './challenge-flow';
