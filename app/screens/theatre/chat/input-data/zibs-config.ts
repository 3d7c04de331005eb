import { useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { useAvailabilityReport } from '#app/theatre-session';

const messages = defineMessages({
  failed: { id: 'ZibsConfig.failed', defaultMessage: 'Failed to load channel Zibs configuration.' },
});

/** Shows one snackbar for each failed load of the Zibs configuration. */
export function useZibsConfigFailureToast(failureKey: string | null): void {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  const shownKey = useRef<string | null>(null);
  useEffect(() => {
    if (failureKey === null || failureKey === shownKey.current) return;
    shownKey.current = failureKey;
    addSnackbar({
      message: formatMessage(messages.failed),
      type: 'error',
      fullWidth: true,
      duration: SNACKBAR_DURATION.short,
    });
  }, [failureKey, addSnackbar, formatMessage]);
}

export function useZibsConfigAvailability(
  channelId: string | undefined,
  isResolved: boolean,
  hasFailed: boolean,
): void {
  useAvailabilityReport(channelId, isResolved, {
    name: 'ZibsConfigContext',
    category: 'monetization',
    is_available: !hasFailed,
    ...(hasFailed && { reason: 'Error fetching globalData for channel.' }),
  });
}
