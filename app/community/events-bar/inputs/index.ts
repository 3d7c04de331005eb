export type { EventsBarInputContext } from './context';
export {
  creatorGoalEventId,
  creatorGoalMetEventId,
  toCreatorGoalCategory,
  toCreatorGoalInput,
  toCreatorGoalMetInput,
} from './creator-goal';
export { toDropsInput } from './drops';
export { toJoinRequestInput } from './join-request';
export { toMassGiftInput } from './mass-gift';
export { type Pin, pinFromEvent, pinFromQuery, pinnedCountdown, toPinnedChatInput } from './pinned-chat';
export { toPollInput, winningPollChoice } from './poll';
export { toPredictionInput } from './prediction';
export { toRaidInput } from './raid';
export {
  classifySharedChatSession,
  type SharedChatSessionInfo,
  sharedChatSessionFromQuery,
  toSharedChatInput,
} from './shared-chat';
export { toShoutoutInput } from './shoutout';
