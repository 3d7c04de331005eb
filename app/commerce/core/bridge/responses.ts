import { asRecord, asText } from '#app/host';

export interface StoreEligibility {
  eligible: boolean;
  /** Why the device isn't eligible. The app interprets only "billing_unavailable". */
  reason?: 'billing_unavailable' | (string & {});
}

/** The store's price of one SKU. */
export interface StorePricingDetail {
  sku: string;
  currencyCode: string;
  /** The currency's number of decimal places, as text. */
  exponent: string;
  /** The price in minor units. */
  normalizedPrice: number;
  /** As the store words it. The app shows `normalizedPrice`. */
  rawPrice?: unknown;
  /**
   * The price without the promotion that the request names. Set it only if the store grants that promotion to this account:
   * the app then announces the discount or the free trial.
   */
  regularNormalizedPrice?: number;
  regularRawPrice?: unknown;
}

export interface StorePricesResponse {
  success: boolean;
  pricingDetails: StorePricingDetail[];
}

/** The store's response to a purchase. With neither flag set, the viewer cancelled. */
export interface PurchaseResponse {
  /** The service has booked it. */
  success: boolean;
  /** It isn't paid yet, or it is and the service hasn't answered. `takeEndedPurchases` tells how it ends. */
  pending?: boolean;
}

const isAmount = (value: unknown): value is number => Number.isSafeInteger(value) && (value as number) >= 0;

/** Removes what arithmetic with fractions leaves: as 19.99 * 100, a host sends 1998.9999999999998. */
function withoutRemainder(value: unknown): unknown {
  const amount = Math.round(value as number);
  return typeof value === 'number' && Math.abs(value - amount) < 0.001 ? amount : value;
}

function readPricingDetail(value: unknown): StorePricingDetail[] {
  const detail = asRecord(value);
  const { rawPrice, regularRawPrice } = detail;
  const normalizedPrice = withoutRemainder(detail.normalizedPrice);
  const regularNormalizedPrice = withoutRemainder(detail.regularNormalizedPrice);
  const sku = asText(detail.sku);
  const currencyCode = asText(detail.currencyCode) ?? '';
  const exponent = String(detail.exponent);
  if (!sku || !/^[a-z]{3}$/i.test(currencyCode) || !/^[0-6]$/.test(exponent) || !isAmount(normalizedPrice)) {
    return [];
  }
  const regular = isAmount(regularNormalizedPrice) && { regularNormalizedPrice, regularRawPrice };
  return [{ sku, currencyCode, exponent, normalizedPrice, rawPrice, ...regular }];
}

/** Drops every price that can't be shown or charged, which leaves its offer unpriced. */
export function readPrices(response: unknown): StorePricesResponse {
  const { success, pricingDetails } = asRecord(response);
  return success === true && Array.isArray(pricingDetails)
    ? { success, pricingDetails: pricingDetails.flatMap(readPricingDetail) }
    : { success: false, pricingDetails: [] };
}

export function readEligibility(response: unknown): StoreEligibility {
  const { eligible, reason } = asRecord(response);
  return { eligible: eligible === true, reason: asText(reason) };
}

export function readPurchase(response: unknown): PurchaseResponse {
  const { success, pending } = asRecord(response);
  return { success: success === true, pending: pending === true };
}
