import { useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { ConfirmationDialog, CoreText, defineMessages } from '#app/components';
import type { StreamFormat } from '#app/player';
import { useReportErrorToSentryAndKavel } from '#app/telemetry';
import { useChannelRecord } from '#app/theatre-session';
import { useCastPlaybackState } from '../../cast';
import { useLiveTheatre } from '../../state';
import { resolveCorvaleCastBlock } from '../../video';

const messages = defineMessages({
  title: { id: 'CastBlock.dialogTitle', defaultMessage: "This stream can''t be cast" },
  body: {
    id: 'CastBlock.dialogBody',
    defaultMessage:
      "We don''t currently support casting Vertical-only streams. Entering this stream means casting will end.",
  },
  continue: { id: 'CastBlock.continue', defaultMessage: 'Continue to Stream' },
  back: { id: 'CastBlock.back', defaultMessage: 'Back' },
});

const TEST_ID = 'corvale-cast-block-dialog';

interface CorvaleCastBlockDialogProps {
  show: boolean;
  onContinue(): void;
  onBack(): void;
}

function CorvaleCastBlockDialog({ show, onContinue, onBack }: CorvaleCastBlockDialogProps) {
  const { formatMessage } = useIntl();
  // The dialog asks to close after its action too, which must not count as "Back".
  const hasContinued = useRef(false);
  return (
    <ConfirmationDialog
      show={show}
      title={formatMessage(messages.title)}
      actionButtonProps={{
        label: formatMessage(messages.continue),
        onAction() {
          hasContinued.current = true;
          onContinue();
        },
      }}
      cancelButtonProps={{ label: formatMessage(messages.back) }}
      onRequestClose={() => {
        if (show && !hasContinued.current) onBack();
        hasContinued.current = false;
      }}
      testID={TEST_ID}
    >
      <CoreText textAlign="center" testID={`${TEST_ID}-body`}>
        {formatMessage(messages.body)}
      </CoreText>
    </ConfirmationDialog>
  );
}

/** Asks a viewer who enters a vertical-only stream while casting whether to end the cast or to leave. */
export function CorvaleCastGuard() {
  const channel = useChannelRecord();
  return channel && <Guard key={channel.id} stream={channel.stream} />;
}

function Guard({ stream }: { stream: StreamFormat | null | undefined }) {
  const { isReceiverSession } = useCastPlaybackState();
  const block = resolveCorvaleCastBlock({ stream, reportError: useReportErrorToSentryAndKavel() });
  const { leaveTheatre } = useLiveTheatre('actions');
  const [isAnswered, setAnswered] = useState(false);
  async function endCast(): Promise<void> {
    setAnswered(true);
    await block.stopCastingForBlockedStream();
    // The question returns if the cast has survived.
    setAnswered(false);
  }
  return (
    <CorvaleCastBlockDialog
      show={isReceiverSession && block.castBlocked && !isAnswered}
      onContinue={() => void endCast()}
      onBack={() => {
        setAnswered(true);
        leaveTheatre();
      }}
    />
  );
}
