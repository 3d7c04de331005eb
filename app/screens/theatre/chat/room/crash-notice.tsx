import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { useLatestRef } from '#app/platform';

const messages = defineMessages({
  failed: { id: 'ChatSurface.failed', defaultMessage: 'Unable to open this right now. Please try again.' },
});

/** The error fallback of a chat tray or sheet: closes it and shows a notice. */
export function SurfaceCrashNotice({ onClose }: { onClose(): void }): null {
  const { addSnackbar } = useSnackbar();
  const latest = useLatestRef({ onClose, addSnackbar, message: useIntl().formatMessage(messages.failed) });
  useEffect(() => {
    const { onClose, addSnackbar, message } = latest.current;
    onClose();
    addSnackbar({ message, type: 'error', fullWidth: true, duration: SNACKBAR_DURATION.long });
  }, [latest]);
  return null;
}
