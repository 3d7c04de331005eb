import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, lazyComponent, useSnackbar } from '#app/components';
import { useLatestRef } from '#app/platform';
import { ErrorBoundary } from '#app/telemetry';
import type { ClipCommentsSheetSlotProps } from './sheet';

const LazySlot = lazyComponent(async () => (await import('./sheet')).LoadedSheetSlot);

const messages = defineMessages({
  failed: { id: 'ClipComments.openFailed', defaultMessage: "Couldn''t open the comments. Please try again." },
});

/** Closes a sheet whose code didn't load, so that the card doesn't stay covered by nothing. */
function OpenFailure({ onClose }: { onClose(): void }) {
  const message = useIntl().formatMessage(messages.failed);
  const { addSnackbar } = useSnackbar();
  const close = useLatestRef(onClose);
  useEffect(() => {
    addSnackbar({ type: 'error', message });
    close.current();
  }, [addSnackbar, message, close]);
  return null;
}

/** A clip's comments sheet, loaded on first use. Its comments last for as long as it is mounted for that clip. */
export function ClipCommentsSheetSlot(props: ClipCommentsSheetSlotProps) {
  const { visible, onClose } = props;
  return (
    <ErrorBoundary
      name="ClipCommentsSheetSlot"
      resetKeys={[visible]}
      fallback={visible ? <OpenFailure onClose={onClose} /> : null}
    >
      <LazySlot {...props} />
    </ErrorBoundary>
  );
}
