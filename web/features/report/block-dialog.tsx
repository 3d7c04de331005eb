/*
 * Asks the viewer to confirm blocking the reported user and carries out the block. `useBlockUser`
 * supplies the action and its state, which become the loading button and the failure text of the
 * `QuestionModal`. The callback given to it does what follows a block.
 */
import { SnackbarItem, snackbarQueue } from '#web/core-ui/notices';
import { closeModal, formatMessage, usePageStore } from '#web/platform';
import { QuestionModal } from '../page-parts';
import { IgnoreTrackingContext, trackChatIgnore } from './ignore-tracking';
import type { ReportTarget } from './operations';
import { useBlockUser } from './use-block-user';

const OWNER = { _: 'BlockDialog' };

export default function BlockDialog({ target, onBlocked }: { target: ReportTarget; onBlocked(): void }) {
  const { name } = target;
  const viewer = usePageStore((state) => state.currentUser);
  // The event is tracked and the snackbar queued before the modal closes. `onBlocked` comes last,
  // so whatever the caller does or opens there isn't hit by this `closeModal`.
  const { block, isBlocking, hasFailed } = useBlockUser(target.id, () => {
    trackChatIgnore({
      context: IgnoreTrackingContext.ReportWizard,
      currentUserLogin: viewer?.login,
      currentUserID: viewer?.id,
      targetUserLogin: target.login,
      targetUserID: target.id,
    });
    const message = formatMessage('You blocked {name}', { name }, OWNER);
    snackbarQueue.addSnackbarToQueue(<SnackbarItem id="user-blocked" type="success" message={message} />);
    closeModal();
    onBlocked();
  });
  return (
    <QuestionModal
      title={formatMessage('Block {name}?', { name }, OWNER)}
      text={formatMessage("You won't see their messages any more. They won't be told.", OWNER)}
      failure={hasFailed ? formatMessage("That didn't work. Please try again.", OWNER) : undefined}
      confirm={{
        state: isBlocking ? 'loading' : 'default',
        onClick: block,
        children: formatMessage('Block', OWNER),
      }}
    />
  );
}
