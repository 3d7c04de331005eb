import { useLayoutEffect, useRef, useState } from 'react';
import { Platform } from 'react-native';
import { clock, useLatestRef } from '#app/platform';

/** React Native takes a window away at the end of the task in which React has removed it, and iOS after the next frame. */
const WINDOW_LEAVES_MS = 50;

/**
 * Runs the callback once the window of a sheet that has closed is gone. On iOS, what opened before would close in place of the
 * window, which would stay and take every touch.
 */
export function afterWindowHasGone(callback: () => void): void {
  if (Platform.OS === 'ios') clock().setTimeout(callback, WINDOW_LEAVES_MS);
  else callback();
}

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
      if (!pending.current) return;
      afterWindowHasGone(() => {
        const action = pending.current;
        pending.current = null;
        try {
          action?.();
        } catch (error) {
          latest.current.onError?.(error);
        }
      });
    },
    onDismiss() {},
  }));
  // Reopening the sheet cancels the pending action.
  useLayoutEffect(() => {
    if (show) pending.current = null;
  }, [show]);
  return callbacks;
}
