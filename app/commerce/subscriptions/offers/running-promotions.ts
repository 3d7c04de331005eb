import { useMemo, useReducer } from 'react';
import { clock, useDeadline } from '#app/platform';
import { type PricingData, productsOf, type SubscriptionProduct, type SupportOffer } from './query';

type Gifting = SubscriptionProduct['gifting'];

/** The offers as they are sold at `now`, and when the next of their promotions ends. */
function offersAt(now: number, data: PricingData | undefined) {
  const ends: number[] = [];
  const sell = (offer: SupportOffer | null): SupportOffer | null => {
    const endsAt = Date.parse(offer?.promotion?.endAt ?? '');
    if (endsAt > now) ends.push(endsAt);
    if (!offer || !(endsAt <= now)) return offer;
    const { eligibility } = offer;
    return {
      ...offer,
      promotion: null,
      eligibility: eligibility && { ...eligibility, promotionInstance: null },
    };
  };
  const sellGifts = (gifting: Gifting): Gifting =>
    gifting && {
      ...gifting,
      community: gifting.community?.map((gift) => ({ ...gift, offer: sell(gift.offer) })) ?? null,
    };
  const sellProduct = (product: SubscriptionProduct): SubscriptionProduct => ({
    ...product,
    offers: product.offers?.map(sell) ?? null,
    gifting: sellGifts(product.gifting),
    webOffers: product.webOffers?.map(sell),
    webGifting: product.webGifting && sellGifts(product.webGifting),
  });
  const user = data?.user && { ...data.user, subscriptionProducts: productsOf(data).map(sellProduct) };
  return {
    data: data && { ...data, user: user ?? null },
    firstEnd: ends.length > 0 ? Math.min(...ends) : null,
  };
}

/**
 * Takes a promotion's discount off the offers as soon as it has ended. The service is asked again only some time later,
 * because a promotion can end for all viewers at once.
 */
export function useRunningPromotions(data: PricingData | undefined): PricingData | undefined {
  const [ended, countEnd] = useReducer((count: number) => count + 1, 0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each end reads the clock again
  const offers = useMemo(() => offersAt(clock().now(), data), [data, ended]);
  useDeadline(offers.firstEnd, countEnd);
  return offers.data;
}
