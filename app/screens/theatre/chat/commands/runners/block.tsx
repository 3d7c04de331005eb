/*
 * Runs /block and /unblock in two halves that share `pendingBlock`. `useBlockCommands` looks the
 * user up and stores the question; `useBlockConfirmation` reads it, and on a yes makes the change
 * and reports it in a snackbar. The dialog shows for as long as a question is stored. Nothing is
 * changed on the service before the viewer confirms.
 */
import { useApolloClient } from '@apollo/client/react';
import { useRef } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { BlockConfirmationDialog, type BlockMode, changeBlock } from '#app/moderation/block';
import { formatDisplayName } from '#app/platform';
import { channelState, useChannelState, useChatHandle } from '#app/theatre-session';
import { noSuchUser, resolveChatUser } from './user-lookup';

const selfMessages = defineMessages({
  block: { id: 'BlockCommand.blockSelf', defaultMessage: 'You cannot block yourself.' },
  unblock: { id: 'BlockCommand.unblockSelf', defaultMessage: 'You cannot unblock yourself.' },
});

interface PendingBlock {
  mode: BlockMode;
  targetId: string;
  login: string;
  displayName?: string | null;
}

/** The question that a command has raised. A rotation, which replaces the composer, mustn't end it. */
const pendingBlock = channelState<PendingBlock | null>(null);

/** /block and /unblock: they look the user up, then ask the viewer to confirm. One runs at a time. */
export function useBlockCommands({ currentUserLogin }: { currentUserLogin: string | undefined }) {
  const { formatMessage } = useIntl();
  const client = useApolloClient();
  const { dismissComposerKeyboard } = useChatHandle();
  const [pending, setPending] = useChannelState(pendingBlock);
  // A ref, because it changes at once: a second command sent before the next render would still
  // see the old state.
  const isLookingUp = useRef(false);

  async function ask(mode: BlockMode, login: string): Promise<string | null> {
    // The ref covers the lookup and `pending` the open question. A command that comes during
    // either is dropped without a notice.
    if (isLookingUp.current || pending) return null;
    // Expects `login` in lower case, as `normalizeLogin` returns it. Checked before the lookup, so
    // naming oneself costs no request.
    if (login === currentUserLogin?.toLowerCase()) return formatMessage(selfMessages[mode]);
    isLookingUp.current = true;
    const user = await resolveChatUser(client, login);
    // Cleared ahead of the return for an unknown user; otherwise one mistyped name would leave all
    // later commands ignored.
    isLookingUp.current = false;
    if (!user) return formatMessage(noSuchUser);
    dismissComposerKeyboard();
    setPending({ mode, targetId: user.id, login, displayName: user.displayName });
    return null;
  }

  return {
    handleBlock: (login: string) => ask('block', login),
    handleUnblock: (login: string) => ask('unblock', login),
  };
}

interface BlockConfirmationOptions {
  /** Called once somebody is blocked. */
  trackIgnore(target: { login: string; id: string }): void;
}

/** The question of `useBlockCommands`, and what its answers do. */
export function useBlockConfirmation({ trackIgnore }: BlockConfirmationOptions) {
  const { formatMessage } = useIntl();
  const client = useApolloClient();
  const { addSnackbar } = useSnackbar();
  const [pending, setPending] = useChannelState(pendingBlock);

  async function onConfirm(): Promise<void> {
    if (!pending) return;
    const { mode, targetId, login, displayName } = pending;
    // Closes the dialog before the request rather than after it. The rest works on the values
    // copied above, since the stored question is gone by then.
    setPending(null);
    const outcome = await changeBlock(client, mode, targetId);
    // A dropped change gets neither a snackbar nor tracking.
    if (outcome.status === 'dropped') return;
    const { status, notice } = outcome;
    if (mode === 'block' && status === 'done') trackIgnore({ login, id: targetId });
    // Only "done" counts as a success. Of the other results, shown as errors, "failed" is brief
    // and the rest stay for the long duration, as a success does.
    addSnackbar({
      message: formatMessage(notice, { displayName: formatDisplayName(login, displayName) }),
      type: status === 'done' ? 'success' : 'error',
      fullWidth: true,
      duration: status === 'failed' ? SNACKBAR_DURATION.short : SNACKBAR_DURATION.long,
    });
  }

  // Cancelling only forgets the question; no request is made.
  return { pending, onConfirm, onCancel: () => setPending(null) };
}

export const BlockCommandConfirmationDialog = ({
  pending,
  ...answers
}: ReturnType<typeof useBlockConfirmation>) =>
  pending && (
    <BlockConfirmationDialog
      {...answers}
      mode={pending.mode}
      targetDisplayName={formatDisplayName(pending.login, pending.displayName)}
      testID="block-command-confirmation-dialog"
    />
  );
