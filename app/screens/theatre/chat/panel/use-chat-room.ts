import { useEffect, useMemo } from 'react';
import { useCurrentUser } from '#app/graphql/viewer';
import { useCurrentUserChatPermissions } from '#app/moderation/standing';
import { useAuthOptional } from '#app/session';
import { useChannel } from '#app/theatre-session';
import {
  type TheatreChatCoordination,
  useChatHistory,
  useDeletedMessageDisplaySetting,
  useHideBlockedUsers,
  useInjectSendChatMessage,
  useLiveSelfBadges,
  useReportReliability,
  useTheatreChatStore,
} from '../room';

/** Acquires the channel's chat store, feeds it the viewer's state, and returns the viewer's roles. */
export function useChatRoom(): TheatreChatCoordination {
  const {
    id: channelId,
    login: channelLogin,
    displayName: channelName,
    viewer: { login: currentUserLogin },
  } = useChannel();
  const chatStore = useTheatreChatStore({
    channelLogin,
    channelID: channelId,
    currentUserLogin,
    isBuffered: true,
  });
  useReportReliability(chatStore, channelId);
  useEffect(() => chatStore.getState().setChannelDisplayName(channelName), [chatStore, channelName]);

  const canSend = useAuthOptional()?.isLoggedIn ?? false;
  const user = useCurrentUser(canSend);
  const viewerID = canSend ? user?.id : undefined;
  const viewer = useMemo(
    () => ({ id: viewerID, login: currentUserLogin, displayName: user?.displayName }),
    [viewerID, currentUserLogin, user?.displayName],
  );
  useInjectSendChatMessage({ chatStore, channelID: channelId, canSend });
  const blockedGateReady = useHideBlockedUsers(chatStore, canSend);
  useChatHistory({ chatStore, channelLogin, channelID: channelId, isLoggedIn: canSend, blockedGateReady });

  useLiveSelfBadges({
    channelLogin,
    channelID: channelId,
    currentUserID: viewerID,
    isLoggedIn: canSend,
    pushSelfBadges: chatStore.getState().setSelfBadges,
  });

  const standing = useCurrentUserChatPermissions({ channelLogin, isLoggedIn: canSend });
  const isModerator = standing.isCurrentUserModerator;
  const { setting } = useDeletedMessageDisplaySetting(viewerID, channelId, isModerator);
  useEffect(() => {
    const { setIsModerator, setDeletedMessageDisplay } = chatStore.getState();
    setIsModerator(isModerator);
    setDeletedMessageDisplay(setting === 'BRIEF' ? 'BRIEF' : 'DETAILED');
  }, [chatStore, isModerator, setting]);
  return useMemo(
    () => ({ chatStore, canSend, viewer, standing, isModerator }),
    [chatStore, canSend, viewer, standing, isModerator],
  );
}
