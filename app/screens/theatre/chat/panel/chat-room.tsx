import { type ReactNode, useEffect } from 'react';
import { ChatCheermoteProvider, ChatDisplaySettingsProvider } from '#app/chat-lines';
import { useChannel } from '#app/theatre-session';
import { ChatInputDataProvider, useChatInputData } from '../input-data';
import {
  type TheatreChatCoordination,
  TheatreChatCoordinationProvider,
  useChatCoordination,
  useChatDisplaySettingsValue,
  useChatHistory,
  useHideBlockedUsers,
  useInjectSendChatMessage,
  useLiveSelfBadges,
  useReportReliability,
} from '../room';

/** Feeds the viewer's state into the channel's chat store. */
function useChatRoom(): TheatreChatCoordination {
  const { id: channelId, login: channelLogin, displayName: channelName } = useChannel();
  const coordination = useChatCoordination();
  const { chatStore, canSend, viewer } = coordination;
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
