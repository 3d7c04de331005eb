/*
 * Gives the card's actions three ways to report back: success and information come with a haptic,
 * failure without one.
 */
import { useMemo } from 'react';
import { SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { hapticSuccess } from '#app/platform';

/** Reports an action's outcome in a snackbar, also after the card has closed. */
export function useFeedback() {
  const { addSnackbar } = useSnackbar();
  // Keeps the same object for as long as addSnackbar stays the same, so callers can list it as a
  // dependency.
  return useMemo(
    () => ({
      succeed(message: string) {
        hapticSuccess();
        addSnackbar({ message, type: 'success', fullWidth: true, duration: SNACKBAR_DURATION.long });
      },
      inform(message: string) {
        hapticSuccess();
        addSnackbar({ message, type: 'info', fullWidth: true, duration: SNACKBAR_DURATION.short });
      },
      fail: (message: string) =>
        void addSnackbar({ message, type: 'error', fullWidth: true, duration: SNACKBAR_DURATION.short }),
    }),
    [addSnackbar],
  );
}
