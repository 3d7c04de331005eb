import { useCallback, useState } from 'react';
import { useIntl } from 'react-intl';
import { type ChatMessageEvent, isLocalEchoId } from '#app/chat';
import type { MessageMenuActions } from '#app/chat-lines';
import {
  BottomSheet,
  defineMessages,
  IconAccount,
  IconComments,
  IconReply,
  useDeferUntilClosed,
} from '#app/components';
import { clock } from '#app/platform';

const messages = defineMessages({
  reply: { id: 'MessageMenu.reply', defaultMessage: 'Reply' },
  thread: { id: 'MessageMenu.thread', defaultMessage: 'Show replies' },
  profile: { id: 'MessageMenu.profile', defaultMessage: 'About {name}' },
});

export interface MessageMenuProps {
  openThread(line: ChatMessageEvent): void;
  pressUsername?(login: string, messageId: string, messageBody: string): void;
}

/** What a long press on a message offers. */
export function useMessageMenu() {
  const [open, setOpen] = useState<{ line: ChatMessageEvent; actions: MessageMenuActions } | null>(null);
  const [isVisible, setVisible] = useState(false);
  const openMessageMenu = useCallback((line: ChatMessageEvent, actions: MessageMenuActions) => {
    setOpen({ line, actions });
    setVisible(true);
  }, []);
  return { openMessageMenu, menu: { open, isVisible, setVisible } };
}

export function MessageMenu({
  open,
  isVisible,
  setVisible,
  openThread,
  pressUsername,
}: ReturnType<typeof useMessageMenu>['menu'] & MessageMenuProps) {
  const { formatMessage } = useIntl();
  const close = () => setVisible(false);
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: isVisible, onClose: close });
  if (!open) return null;
  const { line, actions } = open;
  // Wait one more frame: a sheet takes the focus with it as it unmounts.
  const run = (action: () => void) => () => deferUntilClosed(() => clock().requestFrame(action));
  const name = line.displayName || line.user;
  // A local echo has no server id to reply to yet.
  const canReply = actions.onReply && !isLocalEchoId(line.id);
  return (
    <BottomSheet
      visible={isVisible}
      onClose={close}
      onClosed={() => {
        actions.onClose();
        onClosed();
      }}
      title={`${name}: ${line.body}`}
      testID="message-menu"
    >
      {canReply && (
        <BottomSheet.Item
          icon={IconReply}
          onPress={run(() => actions.onReply?.())}
          testID="message-menu-reply"
        >
          {formatMessage(messages.reply)}
        </BottomSheet.Item>
      )}
      {(line.reply || line.hasReply) && (
        <BottomSheet.Item icon={IconComments} onPress={run(() => openThread(line))}>
          {formatMessage(messages.thread)}
        </BottomSheet.Item>
      )}
      {pressUsername && (
        <BottomSheet.Item
          icon={IconAccount}
          onPress={run(() => pressUsername(line.user, line.id, line.body))}
        >
          {formatMessage(messages.profile, { name })}
        </BottomSheet.Item>
      )}
    </BottomSheet>
  );
}
