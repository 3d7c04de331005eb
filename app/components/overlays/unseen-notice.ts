import { rememberViewer, useLatestRef, useMountedRef } from '#app/platform';
import { useSnackbar } from './snackbar-context';

/**
 * Tells the viewer what came of a request whose view may have closed meanwhile. `sheet` is the state of a sheet that closes
 * without unmounting, else null. Call the returned function when the request starts, with a check that finds that sheet
 * open. What it returns shows a snackbar if the view can't tell the outcome, and returns whether it can. The next viewer
 * sees nothing of it.
 */
export function useUnseenNotice<Sheet>(sheet: Sheet) {
  const { addSnackbar } = useSnackbar();
  const latest = useLatestRef(sheet);
  const isMounted = useMountedRef();
  return (isOpen: (sheet: Sheet) => boolean = () => true) => {
    const isSameViewer = rememberViewer();
    return (type: 'error' | 'success', message: string): boolean => {
      const isSeen = isMounted.current && isOpen(latest.current);
      if (!isSeen && isSameViewer()) addSnackbar({ type, message, fullWidth: true });
      return isSeen;
    };
  };
}
