export {
  applyChannelPollVoteFloor,
  getChannelPollUi,
  reconcileChannelPollVoteFloor,
  recordChannelPollVote,
  rollbackChannelPollVote,
  setChannelPollVoted,
  useChannelPollUi,
} from './bookkeeping';
export { forgetPoll, publishPoll, useLivePoll } from './live-polls';
export {
  type ChannelPollPayload,
  channelPollEventToPayload,
  countOf,
  mergeViewablePollIntoLivePayload,
  type PollChoice,
  type PollCounts,
  type PollSettings,
  pollSettingsOf,
  reconcileChannelPollCounts,
  viewablePollToPayload,
} from './payload';
export {
  getShowVoteAgainDialog,
  isPollDismissed,
  pollDismissalMap,
  pollVoteAgainOptOuts,
  rememberPollDismissal,
  turnOffVoteAgainDialog,
} from './preferences';
export { CHANNEL_POLL_GET_USER_STATUS_QUERY, PAID_POLL_VOTES_QUERY, VOTE_IN_POLL_MUTATION } from './queries';
