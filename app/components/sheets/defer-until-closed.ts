import { useLayoutEffect, useRef, useState } from 'react';
import { useLatestRef } from '#app/platform';

/**
 * Defers an action, such as opening a host screen, until a sheet has finished closing. Wire `onClosed` to the
 * sheet; reopening the sheet cancels the action, and its errors go only to `onError`.
 */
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
    /** Pass this as the sheet's `onClosed`. */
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
  // Reopening the sheet cancels the pending action.
  useLayoutEffect(() => {
    if (show) pending.current = null;
  }, [show]);
  return callbacks;
}
