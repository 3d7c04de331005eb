import type { TagBinding } from '../../core';

export type SupportMode = 'subscribe' | 'gift';

/** A price with its parts, in minor units. */
export interface RawPricing {
  /** The price before tax. */
  price: number;
  tax: number;
  /** The amount that is charged. */
  total: number;
  /** The undiscounted total; only when a promotion lowers `total`. */
  discountTotal?: number;
  exponent: number;
  discountPercent?: number;
}

/** What everything in the support panel has. Prices outside `rawPricing` are major units. */
export interface PricedOffer {
  offerID: string;
  promotionID?: string;
  currentPrice: number;
  /** The struck-through price. */
  originalPrice?: number;
  currency: string;
  rawPricing: RawPricing;
  isEligible: boolean;
  isTaxInclusive: boolean;
  tagBindings: TagBinding[];
}

interface Choice extends PricedOffer {
  /** The option's id, unique in the panel. */
  id: string;
  productId: string;
  /** The product's name in the website's paths. */
  productName: string;
  tier: string;
  sku?: string;
  googlePromotionReference?: string;
  isPromotional?: boolean;
  /**
   * True if the prices are the website's, so that choosing it opens web checkout. `rawPricing` stays the in-app one.
   */
  opensWebCheckout?: boolean;
}

/** One tier for one duration. */
export interface SubscriptionPurchaseOption extends Choice {
  durationMonths: number;
  pricePerMonth: number;
  discountPercent?: number;
  exponent: number;
  promotionInstanceID?: string;
  eligibilityFilters: { value: string }[];
  badge?: 'POPULAR';
}

/** A number of tier-1 subscriptions for the community. */
export interface GiftBundle extends Choice {
  giftCount: number;
  savingsAmount?: number;
  badge?: 'POPULAR' | 'SAVE';
}
