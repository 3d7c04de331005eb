import { type BillingPlatform, type OfferDetails, type TagBinding, tagBindingsOf } from '../../core';
import type { NimboTrayProduct } from './product';
import { isEligible } from './promotions';
import type { NimboOffer, UpsellOffer } from './query';

export function resolveNimboSku(
  offer: NonNullable<UpsellOffer>,
  platform: BillingPlatform,
  hasFreeTrial: boolean,
): string {
  const external = offer.listing?.chargeModel?.external;
  const base = platform === 'ANDROID' ? external?.previewSKU : external?.self?.checkoutSKU;
  return (hasFreeTrial && offer.promotion?.promotionalSKU) || base || '';
}

export function resolveNimboTagBindings(offer: NimboOffer, productId: string): TagBinding[] {
  const bindings = tagBindingsOf(offer) ?? [];
  return bindings.some(({ key }) => key === 'product_id')
    ? bindings
    : [...bindings, { key: 'product_id', value: productId }];
}

/** An offer's SKU in the platform store, with the promotion to price it under. */
export function nimboStoreSku(offer: NonNullable<UpsellOffer>, hasFreeTrial: boolean) {
  const googlePromotionReference = offer.promotion?.googlePromotionReference;
  return {
    sku: resolveNimboSku(offer, 'ANDROID', hasFreeTrial),
    ...(googlePromotionReference && { googlePromotionReference }),
  };
}

type OfferDetailsInputs = Pick<
  NimboTrayProduct,
  'offer' | 'productId' | 'price' | 'hasFreeTrial' | 'isSubscribed'
> & {
  platform: BillingPlatform;
  buttonTitle: string;
};

export function buildNimboOfferDetails(inputs: OfferDetailsInputs): OfferDetails | undefined {
  const { offer, productId, price, platform, hasFreeTrial, buttonTitle, isSubscribed } = inputs;
  if (!offer || !productId || !price) return undefined;
  const { promotion } = offer;
  return {
    productID: productId,
    offerID: offer.id,
    isEligible: isEligible(offer),
    duration: 1,
    currency: price.currency,
    exponent: price.exponent,
    price: price.priceInMinor,
    tax: 0,
    total: price.priceInMinor,
    isTaxInclusive: price.isTaxInclusive,
    buttonTitle,
    tagBindings: resolveNimboTagBindings(offer, productId),
    eligibilityFilters: promotion?.eligibilityFilters?.map(({ value }) => ({ value })) ?? [],
    isSubscribed,
    ...(promotion?.id && { promotionID: promotion.id }),
    ...(promotion?.endAt && { promoEndDate: promotion.endAt }),
    ...(platform === 'ANDROID' && { skuDetails: nimboStoreSku(offer, hasFreeTrial) }),
  };
}
