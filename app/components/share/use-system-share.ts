import { useCallback } from 'react';
import { useIntl } from 'react-intl';
import { Platform, Share } from 'react-native';
import { buildShareContent } from '#app/platform';
import { defineMessages } from '../format';
import { useSnackbar } from '../overlays';

const messages = defineMessages({
  unavailable: { id: 'Share.unavailable', defaultMessage: "Sharing isn't available here." },
});

/** Hands a link to the system's share sheet. Resolves to false when that was cancelled or failed. */
export function useSystemShare(): (url: string) => Promise<boolean> {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  return useCallback(
    async (url) => {
      try {
        // iOS offers many apps for an address only, not for a text. Android shares nothing but texts.
        const content = Platform.OS === 'ios' ? { url } : buildShareContent(url);
        // Browsers resolve without a result.
        const result = await Share.share(content);
        return result?.action !== 'dismissedAction';
      } catch (error) {
        // Browsers reject when the viewer cancels the share. So does iOS, without an `Error`, when they cancel it in the app that
        // they have chosen, or when it fails there.
        const isUnavailable = error instanceof Error && error.name !== 'AbortError';
        if (isUnavailable) addSnackbar({ type: 'error', message: formatMessage(messages.unavailable) });
        return false;
      }
    },
    [formatMessage, addSnackbar],
  );
}
