import type { ComponentType } from 'react';
import { useIntl } from 'react-intl';
import {
  DropDownMenuItem,
  defineMessages,
  IconComments,
  IconCopy,
  IconMiniPlayerPause,
  IconMiniPlayerPlay,
  IconReply,
  useSnackbar,
} from '#app/components';
import { clipboardSetString } from '#app/platform';
import { useStorage } from '#app/storage';
import { chatMessageEffectsAnimated } from '../effects';
import { ModerationItems } from './moderation-entries';
import type { ChatMessageActionMenuProps as EntryProps } from './types';

const messages = defineMessages({
  reply: { id: 'MessageMenu.reply', defaultMessage: 'Reply' },
  thread: { id: 'MessageMenu.thread', defaultMessage: 'Show replies' },
  copy: { id: 'MessageMenu.copy', defaultMessage: 'Copy message' },
  copied: { id: 'MessageMenu.copied', defaultMessage: 'Message copied' },
  notCopied: { id: 'MessageMenu.notCopied', defaultMessage: "Couldn't copy the message." },
  pause: { id: 'MessageMenu.pauseEffects', defaultMessage: 'Pause animation' },
  play: { id: 'MessageMenu.playEffects', defaultMessage: 'Play animation' },
});

const thenClose = (action: () => void, onClose: () => void) => () => {
  action();
  onClose();
};

function ReplyItem({ onReply, onClose }: EntryProps) {
  const { formatMessage } = useIntl();
  if (!onReply) return null;
  return (
    <DropDownMenuItem
      figure={{ icon: IconReply }}
      onPress={thenClose(onReply, onClose)}
      testID="chat-message-reply-action"
    >
      {formatMessage(messages.reply)}
    </DropDownMenuItem>
  );
}

function ThreadItem({ onOpenThread, onClose }: EntryProps) {
  const { formatMessage } = useIntl();
  if (!onOpenThread) return null;
  return (
    <DropDownMenuItem
      figure={{ icon: IconComments }}
      onPress={thenClose(onOpenThread, onClose)}
      testID="chat-message-thread-action"
    >
      {formatMessage(messages.thread)}
    </DropDownMenuItem>
  );
}

function CopyItem({ messageText, redacted, onClose }: EntryProps) {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  if (redacted || messageText === '') return null;
  async function copy(): Promise<void> {
    const isCopied = await clipboardSetString(messageText);
    addSnackbar({
      message: formatMessage(isCopied ? messages.copied : messages.notCopied),
      type: isCopied ? 'success' : 'error',
    });
  }
  return (
    <DropDownMenuItem
      figure={{ icon: IconCopy }}
      onPress={thenClose(copy, onClose)}
      testID="chat-message-copy-action"
    >
      {formatMessage(messages.copy)}
    </DropDownMenuItem>
  );
}

/** Pauses or plays the effects of all messages. */
function MessageEffectToggleItem({ hasMessageEffect, onClose }: EntryProps) {
  const { formatMessage } = useIntl();
  const { value: isAnimated, setValue } = useStorage(chatMessageEffectsAnimated);
  if (!hasMessageEffect) return null;
  return (
    <DropDownMenuItem
      addRole={false}
      figure={{ icon: isAnimated ? IconMiniPlayerPause : IconMiniPlayerPlay }}
      onPress={thenClose(() => setValue(!isAnimated), onClose)}
      testID="chat-message-toggle-message-effect-action"
    >
      {formatMessage(isAnimated ? messages.pause : messages.play)}
    </DropDownMenuItem>
  );
}

/** The menu's entries, from the top. An entry that doesn't apply to the message renders nothing. */
export const MESSAGE_MENU_ENTRIES: Readonly<Record<string, ComponentType<EntryProps>>> = {
  reply: ReplyItem,
  thread: ThreadItem,
  copy: CopyItem,
  effects: MessageEffectToggleItem,
  moderation: ModerationItems,
};
