import { useEffect, useMemo } from 'react';
import { useCurrentUser } from '#app/graphql/viewer';
import { useCurrentUserChatPermissions } from '#app/moderation/standing';
import { useAuthOptional } from '#app/session';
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

interface ChatRoomInput {
  channelLogin: string;
  channelName: string;
  channelID: string | undefined;
  currentUserLogin: string | undefined;
}

/** The channel's chat, which is told here all that it must know of the phone and the viewer, and who they are in it. */
export function useChatRoom({ channelLogin, channelName, channelID, currentUserLogin }: ChatRoomInput) {
  const chatStore = useTheatreChatStore({ channelLogin, channelID, currentUserLogin });
  useReportNetworkOnline(chatStore);
  useReportBackground(chatStore);
  useReportReliability(chatStore, channelID);
  useEffect(() => chatStore.getState().setChannelDisplayName(channelName), [chatStore, channelName]);

  const canSend = useAuthOptional()?.isLoggedIn ?? false;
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
