export { NudgeToWatchController } from './nudge';
