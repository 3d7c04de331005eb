import { useEffect } from 'react';
import { useLatestRef, useOnChange } from '#app/platform';
import { useTheatreStoreApi } from '#app/theatre-session';

interface SheetsCrashResetProps {
  onNextOpen(): void;
  /** A sheet whose state lies outside the theatre store. */
  screenSheet?: { isOpen: boolean; close(): void };
}

/** Stands in for the sheets after a crash: closes them all, and calls back when the viewer opens one again. */
export function SheetsCrashReset(props: SheetsCrashResetProps): null {
  const store = useTheatreStoreApi();
  const latest = useLatestRef(props);
  useEffect(() => {
    store.getState().closeAllPanels();
    latest.current.screenSheet?.close();
    return store.subscribe((state, previous) => {
      if (state.anySheetOpen && !previous.anySheetOpen) latest.current.onNextOpen();
    });
  }, [store, latest]);

  const isOpen = props.screenSheet?.isOpen ?? false;
  useOnChange(isOpen, () => {
    if (isOpen) props.onNextOpen();
  });
  return null;
}
