import { Activity, useCallback } from 'react';
import { lazyComponent } from '#app/components';
import { channelState, useChannelState, useCompactPlayer, useSetChannelState } from '#app/theatre-session';
import type { PredictionPayload } from './model';

const PredictionCheckoutHost = lazyComponent(
  async () => (await import('./checkout/checkout-host')).PredictionCheckoutHost,
);

interface CheckoutRequest {
  payload: PredictionPayload;
  visible: boolean;
  onHide?(): void;
}

/** What the screen's checkout was last opened for. A closed request stays, and keeps its checkout mounted. */
const lastRequest = channelState<CheckoutRequest | null>(null);

/** Returns a stable function that opens a prediction in the `PredictionCheckoutOutlet` of the caller's screen. */
export function useOpenPredictionCheckout() {
  const setRequest = useSetChannelState(lastRequest);
  return useCallback(
    (payload: PredictionPayload, onHide?: () => void) => setRequest({ payload, visible: true, onHide }),
    [setRequest],
  );
}

/**
 * A screen's one checkout. It outlives the card, pill or tray that opened it: those leave when the prediction locks,
 * or when another highlight takes the front. A change of channel or viewer removes it.
 */
export function PredictionCheckoutOutlet() {
  const [request, setRequest] = useChannelState(lastRequest);
  const isCompact = useCompactPlayer();
  if (!request) return null;
  return (
    // The small player leaves no room for it, but it goes on when the player grows again.
    <Activity mode={isCompact ? 'hidden' : 'visible'}>
      <PredictionCheckoutHost {...request} onClose={() => setRequest({ ...request, visible: false })} />
    </Activity>
  );
}
