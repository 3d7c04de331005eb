import { useEffect, useMemo, useState } from 'react';
import { useKeyedState, useLatestRef, useTrack } from '#app/platform';
import type { CommerceFields } from '#app/telemetry';
import {
  InAppPurchase,
  type InAppPurchaseBridge,
  isNativeAndroid,
  useStorePriceDoubts,
  useStoreRepeats,
} from '../core';
import { useZibsCatalogue } from './catalogue';
import { eligibleOfferOf, priceProducts, type ZibsPricing } from './offers';
import { fetchAndroidPricing } from './pricing';
import { balanceOf, productsOf } from './query';

export type ZibsOffersStatus = 'loading' | 'ready' | 'empty' | 'failed' | 'no-store';

/** The session under which a failure of the prices is reported. */
type Session = Pick<CommerceFields, 'source' | 'commerceSessionId' | 'channelId' | 'chatMode'>;

const NO_PRICES: ZibsPricing = new Map();

/** The catalogue at the store's prices. `retry` asks again for whichever of the two is missing. */
export function useZibsOffers(session: Session, iap: InAppPurchaseBridge = InAppPurchase) {
  const { data, state, retry: retryCatalogue } = useZibsCatalogue();
  const products = useMemo(() => productsOf(data), [data]);
  const track = useTrack();
  const [pricing, setAndroidPricing] = useState(NO_PRICES);
  const [attempt, setAttempt] = useState(0);
  const doubts = useStorePriceDoubts();

  const needsPrices = isNativeAndroid() && iap.isAvailable && products.length > 0;
  // A string, which stays equal when only the balance changes, so the store isn't asked again.
  const request = needsPrices ? `${attempt}:${doubts}:${products.map(({ id }) => id).join()}` : null;
  const [answeredAt, setAnsweredAt] = useKeyedState<number | null>(request, null);
  const offers = useMemo(() => priceProducts(products, pricing), [products, pricing]);
  function statusOf(): ZibsOffersStatus {
    if (!iap.isAvailable) return 'no-store';
    if (offers.length > 0) return 'ready';
    if (state !== 'ready') return state === 'unknown' ? 'loading' : state;
    if (!products.some(eligibleOfferOf)) return 'empty';
    return needsPrices && answeredAt === null ? 'loading' : 'failed';
  }
  const status = statusOf();
  // The GraphQL client repeats the catalogue's request itself.
  const repeats = useStoreRepeats(status === 'failed' ? answeredAt : null);
  const latest = useLatestRef({
    session,
    products,
    // A repeat that fails too is the same failure.
    track: answeredAt === null ? track : undefined,
    zibsBalance: balanceOf(data) ?? undefined,
  });
  useEffect(() => {
    if (request === null) return;
    const { session, ...rest } = latest.current;
    const { source, commerceSessionId, channelId, chatMode } = session;
    const sessionFields = { channelId, chatMode };
    void fetchAndroidPricing({
      ...rest,
      iap,
      setAndroidPricing,
      source,
      commerceSessionId,
      sessionFields,
    }).then(() => setAnsweredAt(repeats));
  }, [request, repeats, iap, latest, setAnsweredAt]);

  const retry = () => (needsPrices ? setAttempt(attempt + 1) : retryCatalogue());
  return { data, pricing, offers, status, retry };
}
