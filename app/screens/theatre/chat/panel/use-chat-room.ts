import { useEffect, useMemo } from 'react';
import { useCurrentUser } from '#app/graphql/viewer';
import { useCurrentUserChatPermissions } from '#app/moderation/standing';
import { useHasValidLogin } from '#app/session';
import { useChannel } from '#app/theatre-session';
import {
  useChatHistory,
  useDeletedMessageDisplaySetting,
  useHideBlockedUsers,
  useInjectSendChatMessage,
  useReportBackground,
  useReportNetworkOnline,
  useReportReliability,
  useTheatreChatStore,
} from '../room';

/** The channel's chat, which is told here all that it must know of the phone and the viewer, and who they are in it. */
export function useChatRoom() {
  const {
    id: channelID,
    login: channelLogin,
    displayName: channelName,
    viewer: { login: currentUserLogin },
  } = useChannel();
  const chatStore = useTheatreChatStore({ channelLogin, channelID, currentUserLogin });
  useReportNetworkOnline(chatStore);
  useReportBackground(chatStore);
  useReportReliability(chatStore, channelID);
  useEffect(() => chatStore.getState().setChannelDisplayName(channelName), [chatStore, channelName]);

  const canSend = useHasValidLogin();
  const user = useCurrentUser(canSend);
  const viewerID = canSend ? user?.id : undefined;
  const viewer = useMemo(
    () => ({ id: viewerID, login: currentUserLogin, displayName: user?.displayName }),
    [viewerID, currentUserLogin, user?.displayName],
  );
  useInjectSendChatMessage({ chatStore, channelID, canSend });
  const blockedGateReady = useHideBlockedUsers(chatStore, canSend);
  useChatHistory({ chatStore, channelLogin, channelID, isLoggedIn: canSend, blockedGateReady });

  const standing = useCurrentUserChatPermissions({ channelLogin, isLoggedIn: canSend });
  const isModerator = standing.isCurrentUserModerator;
  const { setting } = useDeletedMessageDisplaySetting(viewerID, channelID, isModerator);
  useEffect(() => {
    const { setIsModerator, setDeletedMessageDisplay } = chatStore.getState();
    setIsModerator(isModerator);
    setDeletedMessageDisplay(setting === 'BRIEF' ? 'BRIEF' : 'DETAILED');
  }, [chatStore, isModerator, setting]);
  return { chatStore, canSend, viewer, standing, isModerator };
}
