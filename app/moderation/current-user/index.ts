export {
  type CurrentUserChatPermissions,
  useChannelViewerPrivilege,
  useCurrentUserChatPermissions,
  useLiveUpdateRoles,
} from './permissions';
export {
  CURRENT_USER_CONTACT_QUERY,
  CURRENT_USER_QUERY,
  selectCurrentUserEmail,
  useCurrentUser,
  useCurrentUserCreatedAt,
} from './viewer-facts';
