import { useCallback, useRef, useState } from 'react';
import { noop, useLatestRef } from '#app/platform';

/** `showsSpinner` is true when the list shows its own indicator, so that the feed needn't. */
export type RefreshStateListener = (refreshing: boolean, showsSpinner: boolean) => void;

/** Runs one pull refresh at a time. `showSpinner` is for a pull on the list's own control. */
export function usePullRefresh(refresh: () => Promise<unknown>, onRefreshStateChange?: RefreshStateListener) {
  const latest = useLatestRef({ refresh, onRefreshStateChange });
  const isRunning = useRef(false);
  const [showsSpinner, setShowsSpinner] = useState(false);
  const pullRefreshFollowingTab = useCallback(
    async (showSpinner: boolean) => {
      if (isRunning.current) return;
      isRunning.current = true;
      latest.current.onRefreshStateChange?.(true, showSpinner);
      setShowsSpinner(showSpinner);
      await latest.current.refresh().catch(noop);
      isRunning.current = false;
      latest.current.onRefreshStateChange?.(false, false);
      setShowsSpinner(false);
    },
    [latest],
  );
  return { showsSpinner, pullRefreshFollowingTab };
}
