import { useRef } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import { useKeyedState } from '#app/platform';
import { type MessageTray, type SendToChat, useChannel, useServeChatHandle } from '#app/theatre-session';

const messages = defineMessages({
  notShared: { id: 'Composer.notShared', defaultMessage: 'That couldn’t be shared. Please try again.' },
});

/** The open message tray, which takes the composer's next send in place of chat. */
export function useMessageTray() {
  const { formatMessage } = useIntl();
  const { addSnackbar, removeSnackbar } = useSnackbar();
  const { login, viewer } = useChannel();
  const [tray, setTray] = useKeyedState<MessageTray | null>(`${login}:${viewer.id}`, null);
  const isSending = useRef(false);
  const refusalId = useRef<string>(undefined);

  function replace(next: MessageTray | null): void {
    if (!isSending.current) tray?.onDismiss?.();
    setTray(next);
  }
  useServeChatHandle({ openMessageTray: replace, closeMessageTray: () => replace(null) });

  /** Resolves with whether the tray took the text. A tray that refuses stays open. */
  async function send(text: string, sendToChat: SendToChat): Promise<boolean> {
    if (!tray || isSending.current) return false;
    isSending.current = true;
    // The last attempt's snackbar would read as the outcome of this one.
    if (refusalId.current) removeSnackbar(refusalId.current);
    const isTaken = await tray.onSend(text, sendToChat).catch(() => false);
    isSending.current = false;
    if (isTaken) setTray((open) => (open === tray ? null : open));
    else if (tray.kind !== 'reward' && !tray.reportsFailure) {
      refusalId.current = addSnackbar({
        message: formatMessage(messages.notShared),
        type: 'error',
        fullWidth: true,
        duration: 3000,
      });
    }
    return isTaken;
  }
  return { messageTray: tray, sendToMessageTray: send };
}
