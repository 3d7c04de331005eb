import { useSnackbar } from '#app/components';
import { rememberViewer, useLatestRef, useMountedRef } from '#app/platform';

/**
 * Tells what came of a purchase whose sheet may have closed meanwhile. Call the returned function when the request
 * starts, with a check that finds the purchase's sheet open. What it returns shows a snackbar if the sheet can't, and
 * returns whether the sheet is still open.
 */
export function useUnseenNotice<Sheet>(sheet: Sheet) {
  const { addSnackbar } = useSnackbar();
  const latest = useLatestRef(sheet);
  const isMounted = useMountedRef();
  return (isOpen: (sheet: Sheet) => boolean) => {
    const isSameViewer = rememberViewer();
    return (type: 'error' | 'success', message: string): boolean => {
      const isSeen = isMounted.current && isOpen(latest.current);
      if (!isSeen && isSameViewer()) addSnackbar({ type, message, fullWidth: true });
      return isSeen;
    };
  };
}
