import { type ReactNode, useEffect } from 'react';
import { ChatCheermoteProvider, ChatDisplaySettingsProvider } from '#app/chat-lines';
import { chatModerationActions, modLog, usePubsubTopic } from '#app/pubsub';
import { useChannel } from '#app/theatre-session';
import { ChatInputDataProvider, useChatInputData } from '../input-data';
import {
  type TheatreChatCoordination,
  TheatreChatCoordinationProvider,
  useChatCoordination,
  useChatDisplaySettingsValue,
  useChatHistory,
  useDeletedMessageDisplaySetting,
  useHideBlockedUsers,
  useInjectSendChatMessage,
  useLiveSelfBadges,
  useReportReliability,
  useTheatreChatCoordinationContext,
} from '../room';

/** Feeds the viewer's state into the channel's chat store. */
function useChatRoom(): TheatreChatCoordination {
  const { id: channelId, login: channelLogin, displayName: channelName } = useChannel();
  const coordination = useChatCoordination();
  const { chatStore, canSend, viewer, isModerator } = coordination;
  useReportReliability(chatStore, channelId);
  useEffect(() => chatStore.getState().setChannelDisplayName(channelName), [chatStore, channelName]);
  useInjectSendChatMessage({ chatStore, channelID: channelId, canSend });
  const blockedGateReady = useHideBlockedUsers(chatStore, canSend);
  useChatHistory({ chatStore, channelLogin, channelID: channelId, isLoggedIn: canSend, blockedGateReady });
  useLiveSelfBadges({
    channelLogin,
    channelID: channelId,
    currentUserID: viewer.id,
    isLoggedIn: canSend,
    pushSelfBadges: chatStore.getState().setSelfBadges,
  });
  const { setting } = useDeletedMessageDisplaySetting(viewer.id, channelId, isModerator);
  useEffect(() => {
    const { setIsModerator, setDeletedMessageDisplay } = chatStore.getState();
    setIsModerator(isModerator);
    setDeletedMessageDisplay(setting === 'BRIEF' ? 'BRIEF' : 'DETAILED');
  }, [chatStore, isModerator, setting]);
  return coordination;
}

const CoordinationProvider = ({ children }: { children: ReactNode }) => (
  <TheatreChatCoordinationProvider value={useChatRoom()}>{children}</TheatreChatCoordinationProvider>
);

const LineSettingsProvider = ({ children }: { children: ReactNode }) => (
  <ChatDisplaySettingsProvider value={useChatDisplaySettingsValue()}>
    <ChatCheermoteProvider value={useChatInputData((data) => data.cheerLookup)}>
      {children}
    </ChatCheermoteProvider>
  </ChatDisplaySettingsProvider>
);

/**
 * Everything that a view of the transcript reads of its channel. Each provider has its own queries, so that a response
 * renders only what reads it.
 */
export const ChatRoomProvider = ({ children }: { children: ReactNode }) => (
  <CoordinationProvider>
    <ChatInputDataProvider>
      <LineSettingsProvider>{children}</LineSettingsProvider>
    </ChatInputDataProvider>
  </CoordinationProvider>
);

/** Feeds moderation actions from push into the chat store, for viewers who moderate. */
export function useModerationFeed(showsActionLines: boolean): void {
  const channelId = useChannel().id;
  const { chatStore, viewer, isModerator } = useTheatreChatCoordinationContext();
  const viewerID = viewer.id;
  usePubsubTopic(
    chatModerationActions(isModerator && viewerID, channelId),
    ({ moderatorUserID: _, ...action }) => chatStore.getState().applyModerationAction(action),
  );
  usePubsubTopic(
    modLog(isModerator && showsActionLines && viewerID, channelId),
    ({ targetUserID, ...action }) => {
      // Actions against the viewer are shown by the composer.
      if (!targetUserID || targetUserID !== viewerID) chatStore.getState().addModeratorActionLine(action);
    },
  );
}
