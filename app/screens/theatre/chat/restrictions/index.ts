export * from './account-reasons';
export * from './account-restrictions';
export * from './ban-signals';
export * from './follow-age';
export * from './gate';
export * from './room-modes';
export {
  type ChatRestrictionInput,
  type ChatRestrictionState,
  useChatRestrictionState,
} from './use-chat-restriction-state';
