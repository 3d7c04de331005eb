/*
 * Shows a signed-out viewer a modal with a login button and, if `canSkipLogin` is set, a second
 * button for reporting without an account. It performs neither step itself: both are functions
 * passed in by whoever opens it. The report's context and close handler go on to the next dialog
 * unchanged.
 */
import { Button } from '#web/core-ui/buttons';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import { Modal, ModalCloser, ModalHeader } from '#web/core-ui/modals';
import { formatMessage } from '#web/platform';
import type { ReportDialogProps } from './report-wizard';

const OWNER = { _: 'DSAPreloginModal' };

interface PreloginModalProps extends ReportDialogProps {
  channelLogin: string;
  canSkipLogin: boolean;
  login(): void;
  showReportUserModal(props: ReportDialogProps): void;
}

/** Lets a signed-out viewer in the EU choose between logging in and reporting without an account. */
export default function DSAPreloginModal(props: PreloginModalProps) {
  const { channelLogin, canSkipLogin, login, showReportUserModal, reportContext, onClose } = props;
  // Without a channel login the title is just "Report", which avoids a title with a gap where the
  // name belongs.
  const title = channelLogin
    ? formatMessage('Report {channelLogin}', { channelLogin }, OWNER)
    : formatMessage('Report', OWNER);
  // Both click handlers are wrapped, so the click event isn't passed on as an argument. The report
  // dialog gets only the two props it needs, not the ones meant for this modal.
  return (
    <Modal size="sm">
      <ModalHeader title={title} padding={{ top: 1.5, x: 2 }} />
      <LayoutBox display="flex" flexDirection="column" gap={1.5} padding={2} overflow="auto">
        <TextElement color="alt-2" textAlign="center">
          {formatMessage('Log in first, and you can also block this account afterwards.', OWNER)}
        </TextElement>
        <Button size="large" fullWidth onClick={() => login()}>
          {formatMessage('Log in', OWNER)}
        </Button>
        {canSkipLogin && (
          <Button
            size="large"
            fullWidth
            variant="secondary"
            onClick={() => showReportUserModal({ reportContext, onClose })}
          >
            {formatMessage('Report without logging in', OWNER)}
          </Button>
        )}
      </LayoutBox>
      <ModalCloser onClose={onClose} closeOnBackdropClick closeOnPageNavigation />
    </Modal>
  );
}
