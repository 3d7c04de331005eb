import type { ChatMessageEvent, ChatTextLine } from '#app/chat';
import type { LineRenderers, LineSurface } from '../line-renderers';
import { ChatMessageRow } from './chat-message-row';
import { ExtensionMessageLine } from './extension-message-line';
import { FilterableMessageRow } from './filterable-message-row';
import { FirstChatterLine } from './first-chatter-line';

function renderMessage(message: ChatMessageEvent, surface: LineSurface) {
  const isFlagged = message.contentFlags?.size || message.reply?.parentContentFlags?.size;
  const Row = isFlagged && surface.host.chatFilters ? FilterableMessageRow : ChatMessageRow;
  return <Row {...surface} message={message} />;
}

const renderFirstMessage = (
  event: ChatTextLine,
  {
    badgeRegistry,
    currentUserLogin,
    onPressUsername,
    onReply,
    onLongPressPause,
    onLongPressMenuClose,
  }: LineSurface,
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
);

export const messageLines = {
  // A chat store marks somebody's first message, and keeps its kind.
  chat: (message, surface) => (message.isFirstMessage ? renderFirstMessage : renderMessage)(message, surface),
  channelpointsreward: renderMessage,
  firstchatter: renderFirstMessage,
  extensionmessage: (event, { badgeRegistry, onPressEmote, installedExtensionKeys }) => (
    <ExtensionMessageLine
      event={event}
      badgeRegistry={badgeRegistry}
      onPressEmote={onPressEmote}
      installedExtensionKeys={installedExtensionKeys}
    />
  ),
} satisfies LineRenderers;
