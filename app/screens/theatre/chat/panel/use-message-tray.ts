import { type RefObject, type SetStateAction, useCallback, useMemo, useRef } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { createDraftStore, useDraft, useLatestRef, useSpendOnce, withoutBidiMarks } from '#app/platform';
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
  /** The draft with which a reward's text began. */
  draft: string;
}

const openTray = channelState<OpenTray | null>(null);

/**
 * What viewers have written for a tray, by the channel's login and the tray's kind. Kept apart from their drafts, which
 * may go out as ordinary messages.
 */
const useTrayTexts = createDraftStore('');

/** The open message tray, which takes the composer's next send in place of chat. */
export function useMessageTray(composer: RefObject<ComposerHandle | null>) {
  const { formatMessage } = useIntl();
  const { addSnackbar, removeSnackbar } = useSnackbar();
  const { login, viewer } = useChannel();
  const [open, setOpen] = useChannelState(openTray);
  const { spend, isSpending } = useSpendOnce({ scope: `message-tray/${login}` });
  const refusalId = useRef<string>(undefined);
  const placeOf = (tray?: MessageTray) => `${login}/${tray?.kind}`;
  const [text, setWritten] = useDraft(useTrayTexts, placeOf(open?.tray), viewer.login);

  function replace(tray: MessageTray | null): void {
    if (!isSpending) open?.tray.onDismiss?.();
    // Somebody who has written something and then picks a reward means it for the reward.
    const draft = (tray?.kind === 'reward' && !open && composer.current?.getDraft()) || '';
    const { peek, park } = useTrayTexts.getState();
    if (open) park(placeOf(open.tray), '', viewer.login);
    if (tray) {
      // A text can be left from before a log-out.
      const left = peek(placeOf(tray), viewer.login);
      const prepared = tray.preparedText && withoutBidiMarks(tray.preparedText);
      park(placeOf(tray), prepared ?? (left || draft), viewer.login);
    }
    setOpen(tray && { tray, draft });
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
    if (status === 'busy' || status === 'declined') return false;
    if (status === 'done') {
      const drafts = useChatDraftStore.getState();
      drafts.discard(login, draft, viewer.login);
      if (latestOpen.current?.tray === tray) {
        // What was written during the request stays in the field.
        const { peek, park } = useTrayTexts.getState();
        const writtenSince = peek(placeOf(tray), viewer.login);
        if (drafts.giveBack(login, writtenSince, viewer.login)) park(placeOf(tray), '', viewer.login);
      }
      setOpen((last) => (last?.tray === tray ? null : last));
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
  const latestOpen = useLatestRef(open);
  const setText = useCallback(
    (next: SetStateAction<string>) => {
      const tray = latestOpen.current?.tray;
      // A refused text must not return to another tray.
      if (!tray || tray === shownTray) setWritten(next);
    },
    [latestOpen, shownTray, setWritten],
  );
  const messageTray = useMemo<ComposerMessageTray | null>(
    () => open && { ...open.tray, text, setText },
    [open, text, setText],
  );
  return { messageTray, sendToMessageTray: send };
}
