import { Activity, useEffect } from 'react';
import { lazyComponent } from '#app/components';
import { useIsSuperseded } from '#app/platform';
import { useChannel, useCompactPlayer } from '#app/theatre-session';
import { createKeyedMap, useKeyedValue } from '../kernel';
import type { PredictionPayload } from './model';

const PredictionCheckoutHost = lazyComponent(
  async () => (await import('./checkout/checkout-host')).PredictionCheckoutHost,
);

interface CheckoutRequest {
  payload: PredictionPayload;
  visible: boolean;
  onHide?(): void;
}

/** The checkout request of each channel, by channel id. A closed request stays, and keeps its checkout mounted. */
const requests = createKeyedMap<CheckoutRequest>();

/** Opens a prediction in the `PredictionCheckoutOutlet` of its channel. */
export function openPredictionCheckout(payload: PredictionPayload, onHide?: () => void): void {
  if (payload.channelID) requests.set(payload.channelID, { payload, visible: true, onHide });
}

/**
 * A screen's one checkout. It outlives the card, pill or tray that opened it: those leave when the prediction locks,
 * or when another highlight takes the front. A change of channel or viewer removes it.
 */
export function PredictionCheckoutOutlet() {
  const { id: channelId = '', viewer } = useChannel();
  const request = useKeyedValue(requests, channelId);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another viewer must not inherit the open checkout.
  useEffect(() => () => requests.set(channelId, undefined), [channelId, viewer.id]);
  // Two screens can show one channel, such as a theatre beneath a profile. Only the top one renders the checkout.
  const isCovered = useIsSuperseded(`prediction-checkout/${channelId}`);
  const isCompact = useCompactPlayer();
  if (!request || isCovered) return null;
  return (
    // The small player leaves no room for it, but it goes on when the player grows again.
    <Activity mode={isCompact ? 'hidden' : 'visible'}>
      <PredictionCheckoutHost
        {...request}
        onClose={() => {
          // A response can come after the viewer has left the channel.
          if (requests.get(channelId)) requests.set(channelId, { ...request, visible: false });
        }}
      />
    </Activity>
  );
}
