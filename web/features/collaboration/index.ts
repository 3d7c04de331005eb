// No page shows these pieces yet. They run at /wv/dev-only-page?scene=community. What the app shows is in `app/`.

export { AvatarLineup, type LineupUser } from './avatar-lineup';
export {
  getRequestToJoinMaxSize,
  isRtjBackendInvitesOn,
  isRtjFollowLimitOn,
  isRtjInactiveGuestOn,
  isRtjSubscriptionLimitOn,
} from './request-to-join';
export { useSharedChatSession } from './shared-chat-session';
export { logStagemateClientError } from './stagemate-errors';
export {
  trackCollaborationGuestAction,
  trackCollaborationHostAction,
  trackCollaborationPhoneVerification,
  trackCollaborationSessionStart,
  trackSharedChatHostActions,
} from './tracking';
