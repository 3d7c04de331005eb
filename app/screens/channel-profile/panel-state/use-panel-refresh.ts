import { useCallback } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';

const messages = defineMessages({
  failed: { id: 'ProfilePanel.refreshFailed', defaultMessage: 'Could not refresh. Please try again.' },
});

/** Wraps a query's `refetch` for pull to refresh. The old content stays after a failure, so a snackbar reports it. */
export function usePanelRefresh(refetch: () => Promise<{ data?: unknown }>): () => void {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  return useCallback(async () => {
    const response = await refetch().catch(() => null);
    if (!response?.data) addSnackbar({ type: 'error', message: formatMessage(messages.failed) });
  }, [refetch, addSnackbar, formatMessage]);
}
