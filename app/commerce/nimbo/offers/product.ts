import type { BillingPlatform, StorePriceMap } from '../../core';
import {
  getNimboOfferDiscountPercent,
  getNimboOfferOriginalPrice,
  getNimboOfferPrice,
  type NimboPrice,
  selectNimboTrayOffer,
} from './prices';
import { getNimboFreeTrialPromoFilter, isEligible } from './promotions';
import type { NimboOffer, Offers } from './query';

interface PricingInputs {
  platform: BillingPlatform;
  offers: Offers<NimboOffer>;
  loading: boolean;
  androidPricing?: StorePriceMap | null;
  androidPricingLoading?: boolean;
  isEligibilityLoading?: boolean;
}

/** The one offer that the tray sells. */
export interface NimboTrayProduct {
  loading: boolean;
  offer?: NimboOffer;
  productId?: string;
  price?: NimboPrice;
  /** The price without the promotion. */
  originalPrice?: NimboPrice;
  discountPercent?: number;
  hasFreeTrial: boolean;
  freeTrialFilter?: string;
  hasDiscount: boolean;
  isSubscribed: boolean;
}

export function deriveNimboTrayProduct(
  inputs: PricingInputs & Pick<NimboTrayProduct, 'productId' | 'isSubscribed'>,
): NimboTrayProduct {
  const { platform, androidPricing, productId, isSubscribed } = inputs;
  const isAndroid = platform === 'ANDROID';
  const offer = selectNimboTrayOffer(inputs.offers, platform, androidPricing);
  const freeTrialFilter = getNimboFreeTrialPromoFilter(offer);
  // The store starts a trial only through the promotion's own SKU.
  const hasFreeTrial =
    freeTrialFilter !== undefined && (!isAndroid || Boolean(offer?.promotion?.promotionalSKU));
  const discountPercent = getNimboOfferDiscountPercent(offer, platform, androidPricing);
  const originalPrice = getNimboOfferOriginalPrice(offer, platform, androidPricing);
  return {
    loading:
      inputs.loading || (isAndroid && Boolean(inputs.isEligibilityLoading || inputs.androidPricingLoading)),
    offer,
    productId,
    price: getNimboOfferPrice(offer, platform, androidPricing),
    originalPrice,
    discountPercent,
    hasFreeTrial,
    freeTrialFilter,
    hasDiscount: !hasFreeTrial && (discountPercent ?? 0) > 0 && originalPrice !== undefined,
    isSubscribed,
  };
}

export interface NimboTrayError {
  errorType: 'google-play' | 'eligibility' | 'general';
  errorDetail: string;
}

export function deriveNimboTrayError(
  inputs: PricingInputs &
    Pick<NimboTrayProduct, 'offer' | 'price'> & { isIapEligible: boolean; inputsSettled: boolean },
): NimboTrayError | undefined {
  if (!inputs.inputsSettled) return undefined;
  if (inputs.platform === 'ANDROID') {
    const storeError = (errorDetail: string) => ({ errorType: 'google-play', errorDetail }) as const;
    if (!inputs.androidPricingLoading) {
      if (!inputs.offers?.length) return storeError('no_offers_returned');
      if (inputs.androidPricing?.size === 0) return storeError('android_pricing_fetch_failed');
    }
    if (!inputs.isEligibilityLoading && !inputs.isIapEligible) return storeError('android_iap_unavailable');
  }
  if (inputs.offer && !isEligible(inputs.offer))
    return { errorType: 'eligibility', errorDetail: 'user_not_eligible' };
  return inputs.loading || inputs.price
    ? undefined
    : { errorType: 'general', errorDetail: 'pricing_unavailable' };
}
