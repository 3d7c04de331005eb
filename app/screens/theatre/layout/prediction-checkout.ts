import { useMemo, useState } from 'react';
import { useLatestRef } from '#app/platform';
import type { TheatreChatMode } from '#app/theatre-session';

/** The prediction that the viewer takes part in from the chat over the video. It opens in the chat column. */
export function usePredictionCheckout<Payload>(setChatMode: (mode: TheatreChatMode) => void) {
  const [payload, setPayload] = useState<Payload | null>(null);
  const [visible, setVisible] = useState(false);
  const latestSetChatMode = useLatestRef(setChatMode);
  const [actions] = useState(() => ({
    open(next: Payload) {
      latestSetChatMode.current('column-chat');
      setPayload(() => next);
      setVisible(true);
    },
    close: () => setVisible(false),
    /** Keep the payload until the sheet has closed. */
    onClosed: () => setPayload(null),
  }));
  return useMemo(() => ({ payload, visible, ...actions }), [payload, visible, actions]);
}
