import { type ReactNode, useMemo } from 'react';
import {
  ChatDisplaySettingsProvider,
  type ChatLineHost,
  ChatLineHostContext,
  SharedChatProvider,
} from '#app/chat-lines';
import { useChannel } from '#app/theatre-session';
import { useSharedChat } from '../panel';
import { type ChatSettings, useChatDisplaySettingsValue, useTheatreChatCoordinationContext } from '../room';

/** What chat's texts and names read inside a sheet, as `LineSurroundings` is for the transcript. */
export function SheetSurroundings({ settings, children }: { settings: ChatSettings; children?: ReactNode }) {
  const { id: channelId, login: channelLogin } = useChannel();
  const { viewer, isModerator } = useTheatreChatCoordinationContext();
  const { chatFiltersEnabled, chatFilterCategories } = settings;
  const host = useMemo<ChatLineHost>(
    () => ({
      channelId: channelId ?? '',
      channelLogin,
      isCurrentUserModerator: isModerator,
      currentUserLogin: viewer.login,
      currentUserDisplayName: viewer.displayName ?? undefined,
      chatFilters: chatFiltersEnabled ? chatFilterCategories : undefined,
    }),
    [channelId, channelLogin, isModerator, viewer, chatFiltersEnabled, chatFilterCategories],
  );
  return (
    <ChatDisplaySettingsProvider value={useChatDisplaySettingsValue()}>
      <SharedChatProvider value={useSharedChat(channelId, isModerator)}>
        <ChatLineHostContext value={host}>{children}</ChatLineHostContext>
      </SharedChatProvider>
    </ChatDisplaySettingsProvider>
  );
}
