import type { ChatMessageEvent } from '#app/chat';
import type { LineRenderers, LineSurface } from '../line-renderers';
import { ChatMessageRow } from './chat-message-row';
import { ExtensionMessageLine } from './extension-message-line';
import { FirstChatterLine } from './first-chatter-line';

const renderMessage = (message: ChatMessageEvent, { line: _, host, ...surface }: LineSurface) => (
  <ChatMessageRow
    {...surface}
    message={message}
    openURL={host.openURL && ((url) => host.openURL?.(url, message))}
  />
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
  extensionmessage: (event, { badgeRegistry, onPressEmote, installedExtensionKeys, host }) => (
    <ExtensionMessageLine
      event={event}
      badgeRegistry={badgeRegistry}
      openURL={host.openURL}
      onPressEmote={onPressEmote}
      installedExtensionKeys={installedExtensionKeys}
    />
  ),
} satisfies LineRenderers;
