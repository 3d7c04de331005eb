import { LayoutBox } from '#web/core-ui/layout';
import { Modal, ModalCloser } from '#web/core-ui/modals';
import { formatMessage } from '#web/platform';
import { ReportWizardNew } from './lazy-wizard';
import type { ReportDialogProps } from './report-wizard';

export default function ReportUserModal(props: ReportDialogProps) {
  return (
    <Modal size="md" aria-label={formatMessage('Report', { _: 'ReportUserModal' })}>
      <LayoutBox display="flex" flexDirection="column" minHeight="20rem" overflow="auto" padding={2}>
        <ReportWizardNew {...props} />
      </LayoutBox>
      <ModalCloser onClose={props.onClose} displayInset closeOnPageNavigation />
    </Modal>
  );
}
