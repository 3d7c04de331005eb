import { useCallback, useEffect, useMemo, useState } from 'react';
import { useIntl } from 'react-intl';
import { type ChatStore, useChatSelector } from '#app/chat';
import { defineMessages, SNACKBAR_DURATION, useSnackbar } from '#app/components';
import { clock, getNetworkType, onRevival, subscribeNetworkType } from '#app/platform';

/** Disconnects shorter than this aren't shown. */
const DISCONNECT_SETTLE_MS = 1000;

const messages = defineMessages({
  reconnecting: { id: 'dGis1R', defaultMessage: 'Reconnecting to chat…' },
});

export function useSettledDisconnected(connected: boolean): boolean {
  const [isSettled, setSettled] = useState(false);
  if (connected && isSettled) setSettled(false);
  useEffect(() => {
    if (connected || isSettled) return;
    const timer = clock().setTimeout(() => setSettled(true), DISCONNECT_SETTLE_MS);
    return () => clock().clearTimeout(timer);
  }, [connected, isSettled]);
  return isSettled && !connected;
}

export function useChatConnectionState(chatStore: ChatStore) {
  const connected = useChatSelector(chatStore, (state) => state.connected);
  const disconnectedSettled = useSettledDisconnected(connected);
  const { addSnackbar } = useSnackbar();
  const { formatMessage } = useIntl();
  /** Called by the composer when it can't send. A lasting disconnect already shows a banner. */
  const onSendWhileDisconnected = useCallback(() => {
    if (disconnectedSettled) return;
    addSnackbar({
      message: formatMessage(messages.reconnecting),
      type: 'info',
      fullWidth: true,
      duration: SNACKBAR_DURATION.short,
    });
  }, [disconnectedSettled, addSnackbar, formatMessage]);
  return useMemo(
    () => ({ connected, disconnectedSettled, onSendWhileDisconnected }),
    [connected, disconnectedSettled, onSendWhileDisconnected],
  );
}

/**
 * Tells the store whether there is a network at all, so that it connects again as soon as there is. So too when a request has
 * found out that the phone's connections had died.
 */
export function useReportNetworkOnline(chatStore: ChatStore): void {
  useEffect(() => {
    const report = () => chatStore.getState().setNetworkOnline(getNetworkType() !== 'none');
    report();
    const unsubscribe = subscribeNetworkType(report);
    const revival = onRevival(report);
    return () => {
      unsubscribe();
      revival.remove();
    };
  }, [chatStore]);
}
