export { activeAccountRestriction } from './account-reasons';
export { rereadAccountReasons, useChatRestrictedReasonList, useFlcPubsub } from './account-restrictions';
export { useViewerBanSignals } from './ban-signals';
export { useFollowSecondsRemaining } from './follow-age';
export type { ChatRestriction, GateRequest } from './gate';
export {
  activeRoomModeReason,
  type FollowSecondsRemaining,
  type RoomModeRestrictions,
  roomModeBlocksInput,
} from './room-modes';
export {
  type ChatRestrictionInput,
  type ChatRestrictionState,
  useChatRestrictionState,
} from './use-chat-restriction-state';
