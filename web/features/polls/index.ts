// No page shows these pieces yet. They run at /wv/dev-only-page?scene=chat. What the app shows is in `app/`.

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
