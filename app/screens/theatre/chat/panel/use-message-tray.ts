import { type RefObject, type SetStateAction, useCallback, useMemo, useRef } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { useSpendOnce } from '#app/platform';
import {
  channelState,
  type MessageTray,
  type SendToChat,
  useChannel,
  useChannelState,
  useServeChatHandle,
} from '#app/theatre-session';
import { type ComposerHandle, type ComposerMessageTray, useChatDraftStore } from '../composer';

const messages = defineMessages({
  notShared: { id: 'Composer.notShared', defaultMessage: 'That couldn’t be shared. Please try again.' },
});

interface OpenTray {
  tray: MessageTray;
  /** What the viewer has written for it. Kept apart from the draft, which may go out as an ordinary message. */
  text: string;
  /** The draft with which a reward's text began. */
  draft: string;
}

const openTray = channelState<OpenTray | null>(null);

/** The open message tray, which takes the composer's next send in place of chat. */
export function useMessageTray(composer: RefObject<ComposerHandle | null>) {
  const { formatMessage } = useIntl();
  const { addSnackbar, removeSnackbar } = useSnackbar();
  const { login } = useChannel();
  const [open, setOpen] = useChannelState(openTray);
  const { spend, isSpending } = useSpendOnce({ scope: `message-tray/${login}` });
  const refusalId = useRef<string>(undefined);

  function replace(tray: MessageTray | null): void {
    if (!isSpending) open?.tray.onDismiss?.();
    // Somebody who has written something and then picks a reward means it for the reward.
    const draft = (tray?.kind === 'reward' && !open && composer.current?.getDraft()) || '';
    setOpen(tray && { tray, text: tray.preparedText ?? draft, draft });
  }
  useServeChatHandle({ openMessageTray: replace, closeMessageTray: () => replace(null) });

  /** Resolves with whether the tray took the text. A tray that refuses stays open. */
  async function send(text: string, sendToChat: SendToChat): Promise<boolean> {
    if (!open) return false;
    const { tray, draft } = open;
    // The last attempt's snackbar would read as the outcome of this one.
    if (refusalId.current) removeSnackbar(refusalId.current);
    const { status } = await spend({
      key: text,
      send: async () => ({ error: (await tray.onSend(text, sendToChat)) ? null : {} }),
    });
    if (status === 'busy') return false;
    if (status === 'done') {
      setOpen((last) => (last?.tray === tray ? null : last));
      useChatDraftStore.getState().discard(login, draft);
      return true;
    }
    if (tray.kind !== 'reward' && !tray.reportsFailure) {
      refusalId.current = addSnackbar({
        message: formatMessage(messages.notShared),
        type: 'error',
        fullWidth: true,
        duration: SNACKBAR_DURATION.short,
      });
    }
    return false;
  }

  const shownTray = open?.tray;
  const setText = useCallback(
    (next: SetStateAction<string>) =>
      setOpen((last) => {
        // A refused text must not return to another tray.
        if (!last || last.tray !== shownTray) return last;
        return { ...last, text: typeof next === 'function' ? next(last.text) : next };
      }),
    [setOpen, shownTray],
  );
  const messageTray = useMemo<ComposerMessageTray | null>(
    () => open && { ...open.tray, text: open.text, setText },
    [open, setText],
  );
  return { messageTray, sendToMessageTray: send };
}
