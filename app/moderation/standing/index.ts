export {
  type CurrentUserChatPermissions,
  useChannelViewerPrivilege,
  useCurrentUserChatPermissions,
  useLiveUpdateRoles,
} from './permissions';
export { CURRENT_USER_QUERY, useCurrentUser, useCurrentUserCreatedAt } from './viewer-facts';
