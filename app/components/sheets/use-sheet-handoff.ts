import { useCallback, useContext, useEffect, useMemo, useRef, useState } from 'react';
import { useLatestRef } from '#app/platform';
import { SheetHostContext } from './sheet-host';

export interface SheetHandoffOptions {
  initialVisible?: boolean;
  /** Called when the sheet has closed and nothing follows it. */
  onPlainClose?: () => void;
  /** Whether the sheet is open. Once this is given, even as false, the caller owns the visibility. */
  controlledVisible?: boolean;
  onRequestClose?: () => void;
}

/**
 * Opens a second surface, the target, after a sheet has closed. The sheet takes `visible`, `onClose` and `onClosed`
 * from here. `useCloseSheets` closes the target, too.
 */
export function useSheetHandoff<Target = string>({
  initialVisible = false,
  controlledVisible,
  onPlainClose,
  onRequestClose,
}: SheetHandoffOptions = {}) {
  const isControlled = controlledVisible !== undefined;
  const [ownVisible, setOwnVisible] = useState(initialVisible);
  const [pendingTarget, setPendingTarget] = useState<Target | null>(null);
  const [activeTarget, setActiveTarget] = useState<Target | null>(null);
  // A ref, because the sheet may close before the request has rendered.
  const pending = useRef<Target | null>(null);
  const callbacks = useLatestRef({ onPlainClose, onRequestClose });

  const clearTarget = useCallback(() => {
    pending.current = null;
    setPendingTarget(null);
    setActiveTarget(null);
  }, []);
  const host = useContext(SheetHostContext);
  useEffect(
    () =>
      host?.onCloseAll(() => {
        clearTarget();
        setOwnVisible(false);
      }).remove,
    [host, clearTarget],
  );
  const open = useCallback(() => {
    if (isControlled) return;
    clearTarget();
    setOwnVisible(true);
  }, [isControlled, clearTarget]);
  const onClose = useCallback(() => {
    if (isControlled) callbacks.current.onRequestClose?.();
    else setOwnVisible(false);
  }, [isControlled, callbacks]);
  const requestHandoff = useCallback(
    (target: Target) => {
      pending.current = target;
      setPendingTarget(target);
      onClose();
    },
    [onClose],
  );
  const onClosed = useCallback(() => {
    const target = pending.current;
    pending.current = null;
    setPendingTarget(null);
    if (target === null) callbacks.current.onPlainClose?.();
    else setActiveTarget(target);
  }, [callbacks]);

  const visible = isControlled ? controlledVisible : ownVisible;
  const busy = visible || pendingTarget !== null || activeTarget !== null;
  return useMemo(
    () => ({ visible, busy, activeTarget, open, onClose, requestHandoff, onClosed, clearTarget }),
    [visible, busy, activeTarget, open, onClose, requestHandoff, onClosed, clearTarget],
  );
}
