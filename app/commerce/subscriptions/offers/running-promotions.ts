import { type PricingData, productsOf, type SubscriptionProduct, type SupportOffer } from './query';

type Gifting = SubscriptionProduct['gifting'];

/** A channel's offers, with those that `lacksPromotion` names at their regular price. */
export function sellSupportOffers(
  data: PricingData | undefined,
  lacksPromotion: (offer: SupportOffer) => boolean,
): PricingData | undefined {
  const sell = (offer: SupportOffer | null): SupportOffer | null => {
    if (!offer?.promotion || !lacksPromotion(offer)) return offer;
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
  return data && { ...data, user: user ?? null };
}
