export {
  ASSIGN_LEAD_MOD_MUTATION,
  leadModBroadcaster,
  leadModErrorMessage,
  leadModInvalidUser,
  leadModSuccess,
  UNASSIGN_LEAD_MOD_MUTATION,
  unleadModErrorMessage,
  unleadModSuccess,
} from './lead-mod';
export {
  LOW_TRUST_USER_PROPERTIES_QUERY,
  type LowTrustTreatment,
  monitorErrorMessage,
  monitorSuccess,
  restrictErrorMessage,
  restrictSuccess,
  UPDATE_LOW_TRUST_TREATMENT_MUTATION,
  unmonitorErrorMessage,
  unmonitorSuccess,
  unrestrictErrorMessage,
  unrestrictSuccess,
} from './low-trust';
export {
  ALLOW_REJECTED_CHAT_MESSAGE_MUTATION,
  BAN_USER_FROM_CHAT_ROOM_MUTATION,
  DELETE_CHAT_MESSAGE_MUTATION,
  DENY_REJECTED_CHAT_MESSAGE_MUTATION,
  UNBAN_USER_FROM_CHAT_ROOM_MUTATION,
} from './mutations';
export {
  banSuccess,
  deleteGenericError,
  timeoutSuccess,
  unbanSuccess,
  untimeoutSuccess,
} from './notices';
export { ChannelPermission, useUserPermissionStatus } from './permissions';
export {
  formatBanUserErrorMessage,
  formatDeleteChatMessageResponseCode,
  formatUnbanUserErrorMessage,
  selectBanUserErrorMessageKey,
} from './refusals';
export {
  GRANT_VIP_MUTATION,
  grantVIPErrorMessage,
  MOD_USER_MUTATION,
  modSuccess,
  modUserErrorMessage,
  REVOKE_VIP_MUTATION,
  revokeVIPErrorMessage,
  UNMOD_USER_MUTATION,
  unmodSuccess,
  unmodUserErrorMessage,
  unvipSuccess,
  vipSuccess,
} from './roles';
export {
  buildStrikeStatusAfterAction,
  buildStrikeStatusAfterWarning,
  CHAT_MODERATOR_STRIKE_STATUS_QUERY,
  type ChatModeratorStrikeStatus,
  foldModerationAction,
  foldStrikeStatus,
  isTargetBanned,
  isTargetTimedOut,
  type StrikeAction,
  useLiveStrikeStatus,
  viewerCardModerationStatus,
} from './strike-status';
export { type Code, type Formatter, loginNotice, ofCode, plainNotice, refusalNotice } from './texts';
export {
  buildClientChatModerationProps,
  buildClientLowTrustUserActionProps,
  deriveModeratorType,
  LowTrustActionSource,
  lowTrustActionFromTreatment,
  ModerationActionSource,
  moderationUserType,
  useModerationTracking,
} from './tracking';
export { CHAT_USER_ID_QUERY, CHAT_USER_LOGIN_QUERY } from './user-id';
