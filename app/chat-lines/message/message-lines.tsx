import type { ChatMessageEvent } from '#app/chat';
import type { LineRenderers, LineSurface } from '../line-renderers';
import { ChatMessageRow } from './chat-message-row';
import { ExtensionMessageLine } from './extension-message-line';
import { FirstChatterLine } from './first-chatter-line';

const renderMessage = (message: ChatMessageEvent, surface: LineSurface) => (
  <ChatMessageRow {...surface} message={message} />
);

export const messageLines = {
  chat: renderMessage,
  channelpointsreward: renderMessage,
  firstchatter: (
    event,
    { badgeRegistry, currentUserLogin, onPressUsername, onReply, onLongPressPause, onLongPressMenuClose },
  ) => (
    <FirstChatterLine
      event={event}
      badgeRegistry={badgeRegistry}
      currentUserLogin={currentUserLogin}
      onPressUsername={onPressUsername}
      onReply={onReply}
      onLongPressPause={onLongPressPause}
      onLongPressMenuClose={onLongPressMenuClose}
    />
  ),
  extensionmessage: (event, { badgeRegistry, onPressEmote, installedExtensionKeys }) => (
    <ExtensionMessageLine
      event={event}
      badgeRegistry={badgeRegistry}
      onPressEmote={onPressEmote}
      installedExtensionKeys={installedExtensionKeys}
    />
  ),
} satisfies LineRenderers;
