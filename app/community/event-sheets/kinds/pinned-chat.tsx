import {
  ChatCheermoteProvider,
  ChatLineHostContext,
  useChannelBadges,
  useChannelCheermotes,
} from '#app/chat-lines';
import { usePinnedChatHostValue } from '#app/moderation/actions';
import { useChannel, useChatHandle } from '#app/theatre-session';
import { PinnedMessageBar } from '../../highlights/pinned-chat/bar';
import { PinnedChatHostProvider } from '../../highlights/pinned-chat/model';
import type { EventSheetFragment, EventSheetProps } from '../contract';

function PinnedChatSheet({ event, session, privilege, closeThen, openLink }: EventSheetProps<'pinned-chat'>) {
  const { viewer } = useChannel();
  const chat = useChatHandle();
  const isCurrentUserModerator = privilege !== 'viewer';
  const host = usePinnedChatHostValue({
    channelID: session.channelId,
    channelLogin: session.channelLogin,
    isLoggedIn: viewer.isLoggedIn,
    isCurrentUserModerator,
    currentUserID: viewer.id,
    currentUserLogin: viewer.login,
    badgeRegistry: useChannelBadges(session.channelLogin).badgeRegistry,
    onOpenViewerCard: (login, userId) => closeThen(() => chat.openViewerCard(login, userId)),
  });
  const cheermotes = useChannelCheermotes(session.channelLogin);
  return (
    <ChatLineHostContext value={{ ...session, isCurrentUserModerator, openURL: openLink }}>
      <PinnedChatHostProvider value={host}>
        <ChatCheermoteProvider value={cheermotes}>
          <PinnedMessageBar pin={event.payload} expanded expandable={false} dismissable={false} />
        </ChatCheermoteProvider>
      </PinnedChatHostProvider>
    </ChatLineHostContext>
  );
}

export const pinnedChatSheetFragment: EventSheetFragment<'pinned-chat'> = { content: PinnedChatSheet };
