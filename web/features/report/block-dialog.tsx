import { LayoutBox, TextElement } from '#web/core-ui/layout';
import { Modal, ModalBody, ModalCloser, ModalFooter, ModalHeader } from '#web/core-ui/modals';
import { SnackbarItem, snackbarQueue } from '#web/core-ui/notices';
import { closeModal, formatMessage, usePageStore } from '#web/platform';
import { FailureNotice } from '../page-parts';
import { IgnoreTrackingContext, trackChatIgnore } from './ignore-tracking';
import type { ReportTarget } from './operations';
import { useBlockUser } from './use-block-user';

const OWNER = { _: 'BlockDialog' };

export default function BlockDialog({ target, onBlocked }: { target: ReportTarget; onBlocked(): void }) {
  const { name } = target;
  const viewer = usePageStore((state) => state.currentUser);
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
    <Modal size="sm">
      <ModalHeader title={formatMessage('Block {name}?', { name }, OWNER)} padding={{ top: 1.5, x: 2 }} />
      <ModalBody>
        <LayoutBox display="flex" flexDirection="column" gap={2}>
          <TextElement color="alt-2" textAlign="center">
            {formatMessage("You won't see their messages any more. They won't be told.", OWNER)}
          </TextElement>
          {hasFailed && <FailureNotice text={formatMessage("That didn't work. Please try again.", OWNER)} />}
        </LayoutBox>
      </ModalBody>
      <ModalFooter
        primaryButtonProps={{
          variant: 'alert',
          state: isBlocking ? 'loading' : 'default',
          onClick: block,
          children: formatMessage('Block', OWNER),
        }}
        secondaryButtonProps={{ onClick: closeModal, children: formatMessage('Cancel', OWNER) }}
      />
      <ModalCloser closeOnBackdropClick closeOnPageNavigation />
    </Modal>
  );
}
