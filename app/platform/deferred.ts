import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useLatestRef } from './latest-ref';

/** Holds an action until a sheet has finished closing, such as opening a host screen from inside it. */
export function useDeferUntilClosed(options: {
  show: boolean;
  /** Asks the owner to close the sheet. */
  onClose(): void;
  onError?(error: unknown): void;
}) {
  const { show } = options;
  const latest = useLatestRef(options);
  const pending = useRef<(() => void) | null>(null);
  const [callbacks] = useState(() => ({
    deferUntilClosed(action: () => void) {
      pending.current = action;
      latest.current.onClose();
    },
    /** For the sheet's closed callback. */
    onClosed() {
      const action = pending.current;
      pending.current = null;
      try {
        action?.();
      } catch (error) {
        latest.current.onError?.(error);
      }
    },
    onDismiss() {},
  }));
  // Shown again: the viewer has changed their mind.
  useLayoutEffect(() => {
    if (show) pending.current = null;
  }, [show]);
  return callbacks;
}

/** Loads a value once for each key. The value before stays while the next one loads, and when loading fails. */
export function useAsyncOnce<T>(load: () => Promise<T>, initial: T, key: unknown): T {
  const [value, setValue] = useState(initial);
  const latestLoad = useLatestRef(load);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the key says when to load again
  useEffect(() => {
    let isCurrent = true;
    latestLoad.current().then(
      (loaded) => {
        if (isCurrent) setValue(() => loaded);
      },
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, [key, latestLoad]);
  return value;
}
