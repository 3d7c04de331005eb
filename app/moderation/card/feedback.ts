import { useMemo } from 'react';
import { useSnackbar } from '#app/components';
import { hapticSuccess } from '#app/platform';

const SUCCESS_MS = 5_000;
const OTHER_MS = 3_000;

/** Reports an action's outcome in a snackbar, also after the card has closed. */
export function useFeedback() {
  const { addSnackbar } = useSnackbar();
  return useMemo(
    () => ({
      succeed(message: string) {
        hapticSuccess();
        addSnackbar({ message, type: 'success', fullWidth: true, duration: SUCCESS_MS });
      },
      inform(message: string) {
        hapticSuccess();
        addSnackbar({ message, type: 'info', fullWidth: true, duration: OTHER_MS });
      },
      fail: (message: string) =>
        void addSnackbar({ message, type: 'error', fullWidth: true, duration: OTHER_MS }),
    }),
    [addSnackbar],
  );
}
