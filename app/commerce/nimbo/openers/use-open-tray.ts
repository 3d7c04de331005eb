import { useCallback, useState } from 'react';

interface TrayState {
  visible: boolean;
  commerceSessionId: string;
  upsellSessionId?: string;
}

/** The open state of a `NimboTray`. The callbacks are stable, and closing keeps the ids. */
export function useOpenNimboTray() {
  const [state, setState] = useState<TrayState>({ visible: false, commerceSessionId: '' });
  const open = useCallback(
    (commerceSessionId: string, upsellSessionId?: string) =>
      setState({ visible: true, commerceSessionId, upsellSessionId }),
    [],
  );
  const close = useCallback(() => setState((current) => ({ ...current, visible: false })), []);
  return { ...state, open, onClose: close, onPurchaseSuccess: close };
}
