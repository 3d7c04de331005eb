import { useLayoutEffect, useRef, useState } from 'react';
import { useLatestRef } from '#app/platform';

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
