export { ChallengeGatesHost } from './host';
