import { useCallback, useEffect, useState } from 'react';
import { useLatestRef, useTrack } from '#app/platform';
import { trackMobileCommerceClose, trackMobileCommerceProductLoaded } from '#app/telemetry';
import type { GiftBundle, SubscriptionPurchaseOption, SupportMode } from '../offers';
import { type CommerceSession, productFields, sessionFields } from './session';

export interface CommerceTrackingOptions {
  session: CommerceSession;
  mode: SupportMode;
  /** The options on display. */
  subscriptions: readonly SubscriptionPurchaseOption[];
  /** The options to report as loaded, where they differ from those on display. */
  loadedSubscriptions?: readonly SubscriptionPurchaseOption[];
  giftBundles: readonly GiftBundle[];
  loading: boolean;
  /** Whether the subscriptions can be reported. False, for example, while the tiers on offer are undecided. */
  areSubscriptionsReady: boolean;
}

/** Reports each mode's products once per mount. `trackClose` is stable, so an effect's cleanup can call it. */
export function useCommerceTracking(options: CommerceTrackingOptions): { trackClose(): void } {
  const { session, mode, subscriptions, loadedSubscriptions = subscriptions, giftBundles, loading } = options;
  const track = useTrack();
  const [reported] = useState(() => new Set<SupportMode>());
  const loaded = mode === 'gift' ? giftBundles : loadedSubscriptions;
  const isReady = !loading && (mode === 'gift' || options.areSubscriptionsReady) && loaded.length > 0;
  useEffect(() => {
    if (!isReady || reported.has(mode)) return;
    reported.add(mode);
    for (const choice of loaded) {
      const fields = { ...sessionFields(session, mode), ...productFields(choice), isFreeTrial: false };
      trackMobileCommerceProductLoaded(track, fields);
    }
  }, [track, isReady, reported, mode, loaded, session]);

  const latest = useLatestRef({
    track,
    session,
    mode,
    first: (mode === 'gift' ? giftBundles : subscriptions)[0],
  });
  const trackClose = useCallback(() => {
    const { track, session, mode, first } = latest.current;
    trackMobileCommerceClose(track, {
      ...sessionFields(session, mode),
      ...(first && productFields(first)),
    });
  }, [latest]);
  return { trackClose };
}
