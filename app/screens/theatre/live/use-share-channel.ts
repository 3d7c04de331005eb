import { useCallback } from 'react';
import { useIntl } from 'react-intl';
import { Share } from 'react-native';
import { defineMessages, useSnackbar } from '#app/components';
import { buildShareContent, endpoints } from '#app/platform';

const messages = defineMessages({
  unavailable: { id: 'Theatre.shareUnavailable', defaultMessage: "Sharing isn't available here." },
});

/** Hands the channel's address to the system's share sheet. */
export function useShareChannel(): (channelLogin: string) => void {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  return useCallback(
    (channelLogin) => {
      const address = `${endpoints().site}/${encodeURIComponent(channelLogin)}`;
      Share.share(buildShareContent(address)).catch((error: unknown) => {
        // Browsers reject when the viewer cancels the share.
        if (error instanceof Error && error.name === 'AbortError') return;
        addSnackbar({ type: 'error', message: formatMessage(messages.unavailable) });
      });
    },
    [formatMessage, addSnackbar],
  );
}
