export { type Poll, pollFromPush, readPollMessage, sortPollChoicesByVotes } from './poll-from-push';
export { PollServiceError } from './service-error';
export { isPollEndedStatus, isPollVisibleStatus, PollStatus } from './status';
export { PollAction, PollActionSource, trackPollImpression, trackPollInteraction } from './tracking';
export {
  readPollDismissedFlag,
  readVoteAgainDialogFlag,
  writePollDismissedFlag,
  writeVoteAgainDialogFlag,
} from './viewer-flags';
