import { rememberViewer, useLatestRef, useMountedRef } from '#app/platform';
import { queueSnackbar, type SnackbarSpec, useOutcomes } from './snackbar-context';

/**
 * Tells a viewer what came of their request. Call it when the request starts. What it returns shows a snackbar wherever the
 * viewer is by then, unless they have left: the next one must not read it. `onGone` is called once the snackbar has had its
 * time, or the viewer has put it away.
 */
export function beginOutcomeNotice() {
  const isSameViewer = rememberViewer();
  return (spec: SnackbarSpec, onGone?: () => void): void => {
    if (!isSameViewer()) return;
    const outcome = { ...queueSnackbar(spec), isOutcome: true, onGone };
    useOutcomes.setState(({ outcomes }) => ({ outcomes: [...outcomes, outcome] }));
  };
}

/**
 * `beginOutcomeNotice` for a view that shows the outcome itself, unless it has closed meanwhile. `sheet` is the state of a
 * sheet that closes without unmounting, else null. Call the returned function when the request starts, with a check that
 * finds that sheet open. What it returns shows a snackbar if the view can't tell the outcome, and returns whether it can.
 */
export function useUnseenNotice<Sheet>(sheet: Sheet) {
  const latest = useLatestRef(sheet);
  const isMounted = useMountedRef();
  return (isOpen: (sheet: Sheet) => boolean = () => true) => {
    const tell = beginOutcomeNotice();
    return (type: 'error' | 'success', message: string): boolean => {
      const isSeen = isMounted.current && isOpen(latest.current);
      if (!isSeen) tell({ type, message, fullWidth: true });
      return isSeen;
    };
  };
}
