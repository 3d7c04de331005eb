/*
 * Draws a small confirmation modal from its props and keeps no state of its own. The caller owns
 * the request: it passes the state and click handler of the confirm button, and the failure text
 * once a try has failed. Confirming doesn't close the modal here, so the caller has to do that
 * when the work is done. Cancel closes it directly.
 */
import type { ButtonProps } from '#web/core-ui/buttons';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import { Modal, ModalBody, ModalCloser, ModalFooter, ModalHeader } from '#web/core-ui/modals';
import { closeModal, formatMessage } from '#web/platform';
import { FailureNotice } from './failure-notice';

interface QuestionModalProps {
  title: string;
  /** What the answer does. */
  text: string;
  /** Why the last try has failed. */
  failure?: string;
  /** The button that goes ahead. */
  confirm: Pick<ButtonProps, 'state' | 'onClick' | 'children'>;
}

/** Asks before something that the page can't take back. */
export function QuestionModal({ title, text, failure, confirm }: QuestionModalProps) {
  // `confirm` is spread after the `alert` variant, but its type has no `variant`, so the button
  // keeps that look.
  return (
    <Modal size="sm">
      <ModalHeader title={title} padding={{ top: 1.5, x: 2 }} />
      <ModalBody>
        <LayoutBox display="flex" flexDirection="column" gap={2}>
          <TextElement color="alt-2" textAlign="center">
            {text}
          </TextElement>
          {failure && <FailureNotice text={failure} />}
        </LayoutBox>
      </ModalBody>
      <ModalFooter
        primaryButtonProps={{ variant: 'alert', ...confirm }}
        secondaryButtonProps={{
          onClick: closeModal,
          children: formatMessage('Cancel', { _: 'QuestionModal' }),
        }}
      />
      <ModalCloser closeOnBackdropClick closeOnPageNavigation />
    </Modal>
  );
}
