import type { StoreSku } from './store-module';

export interface TagBinding {
  key: string;
  value: string;
}

/** An offer's tag bindings for the store, without the `__typename` that the cache adds. */
export const tagBindingsOf = (offer: {
  tagBindings?: readonly TagBinding[] | null;
}): TagBinding[] | undefined => offer.tagBindings?.map(({ key, value }) => ({ key, value }));

/** The offer that a store purchase is for. Amounts are minor units of `currency`. */
export interface OfferDetails {
  productID: string;
  offerID: string;
  isEligible: boolean;
  /** The subscription's length in months; Zibs have none. */
  duration?: number;
  currency: string;
  exponent: number;
  /** The price before tax. */
  price: number;
  tax: number;
  /** The amount that is charged. */
  total: number;
  isTaxInclusive: boolean;
  promotionID?: string;
  discountPercent?: number;
  /** The undiscounted total, despite its name. */
  discountDiff?: number;
  promoEndDate?: string;
  buttonTitle?: string;
  tagBindings?: TagBinding[];
  eligibilityFilters?: { value: string }[];
  /** Always missing on iOS. The guide says which SKU to sell then. */
  skuDetails?: StoreSku;
  isSubscribed?: boolean;
  /** The purchase replaces a lower tier, whose SKUs are `oldSubSkus`. */
  isUpgrade?: boolean;
  oldSubSkus?: string[];
}
