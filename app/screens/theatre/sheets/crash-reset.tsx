import { useEffect } from 'react';
import { useLatestRef } from '#app/platform';
import { useTheatreStoreApi } from '#app/theatre-session';

/** Stands in for the sheets after a crash: closes them all, and calls back when the viewer opens one again. */
export function SheetsCrashReset({ onNextOpen }: { onNextOpen(): void }): null {
  const store = useTheatreStoreApi();
  const latest = useLatestRef(onNextOpen);
  useEffect(() => {
    store.getState().closeAllPanels();
    return store.subscribe((state, previous) => {
      if (state.anySheetOpen && !previous.anySheetOpen) latest.current();
    });
  }, [store, latest]);
  return null;
}
