import { useBlockedUserIds } from '#app/graphql/viewer';
import { useChannelViewerPrivilege } from '#app/moderation/current-user';
import { useChannel } from '#app/theatre-session';

const NOBODY: ReadonlySet<string> = new Set();

/** Whose pins the viewer doesn't see: those of people they have blocked. Moderators see all, and can take them down. */
export function useHiddenAuthors(): ReadonlySet<string> {
  const { id: channelID, login: channelLogin, viewer } = useChannel();
  const blockedIds = useBlockedUserIds(viewer.isLoggedIn);
  const { privilege } = useChannelViewerPrivilege({ channelID, channelLogin });
  return privilege === 'viewer' ? blockedIds : NOBODY;
}
