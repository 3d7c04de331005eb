import { type ChatStore, useIsMessageDeleted } from '#app/chat';
import { type ChatLineHost, ChatMessageActionMenu, type ReplyTarget, useMessageMenu } from '#app/chat-lines';
import { useChannel, useChatHandle } from '#app/theatre-session';
import { ModeratorMessageMenu, useOpenHeldMessages } from '../moderator';
import { useTheatreChatCoordinationContext } from '../room';
import { useOpenViewerCard, type ViewerCardTarget } from '../viewer-card/viewer-card';
import { useLineSheets } from './line-sheets';
import type { TappedGoal } from './notice-taps';
import { useLineTaps } from './use-line-taps';

interface LineActionsInput extends Pick<ChatLineHost, 'openThread'> {
  replyTo(target: ReplyTarget): void;
  onPressGoal?(goal: TappedGoal): void;
}

/** The user id for a tapped name. It is known for the line's author, but not for somebody whom the text mentions. */
function authorIdOf({ login, messageId, message }: ViewerCardTarget, chatStore: ChatStore) {
  const line = message ?? chatStore.getState().lines.find(({ line }) => line.id === messageId)?.line;
  return line && 'userId' in line && line.user === login ? line.userId : undefined;
}

/** What presses on chat lines do, and the menu of a message. Each action is stable. */
export function useLineActions({ replyTo, openThread, onPressGoal }: LineActionsInput) {
  const { chatStore, canSend, viewer, isModerator } = useTheatreChatCoordinationContext();
  const { id: channelId, login: channelLogin } = useChannel();
  const chat = useChatHandle();
  const openViewerCard = useOpenViewerCard();
  const openHeldMessages = useOpenHeldMessages();
  const onReply = canSend ? replyTo : undefined;
  const { openMessageMenu, deferUntilClosed, menu, line } = useMessageMenu(channelLogin, openThread);
  const isDeleted = useIsMessageDeleted(chatStore, line?.id);
  const taps = useLineTaps({
    channelId,
    viewerID: viewer.id,
    openViewerCard: (target) => openViewerCard({ ...target, userId: authorIdOf(target, chatStore), onReply }),
    onPressGoal,
    openHeldMessages() {
      chat.dismissComposerKeyboard();
      openHeldMessages();
    },
  });
  return {
    actions: { taps, openThread, openMessageMenu, ...useLineSheets(taps.openProfile), onReply },
    isMenuOpen: menu !== null,
    menu: (
      <>
        {menu && !isModerator && <ChatMessageActionMenu {...menu} redacted={menu.redacted || isDeleted} />}
        {menu && isModerator && (
          <ModeratorMessageMenu
            {...menu}
            line={isDeleted ? { ...line, deleted: true } : line}
            onOpenViewerCard={() =>
              deferUntilClosed(() => taps.pressUsername(line.user, line.id, menu.messageText, line))
            }
          />
        )}
      </>
    ),
  };
}
