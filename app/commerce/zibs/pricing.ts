import {
  type CommerceFields,
  MobileCommerceProductType,
  type Track,
  trackMobileCommerceProductError,
} from '#app/telemetry';
import { type InAppPurchaseBridge, toStorePricing } from '../core';
import type { ZibsPricing } from './offers';
import type { ZibsProduct } from './query';

interface PricingRequest extends Pick<CommerceFields, 'commerceSessionId' | 'zibsBalance' | 'source'> {
  products: readonly (Pick<ZibsProduct, 'id'> | null | undefined)[];
  iap: InAppPurchaseBridge;
  setAndroidPricing(pricing: ZibsPricing): void;
  track?: Track;
  sessionFields?: Pick<CommerceFields, 'channelId' | 'chatMode'>;
}

/** Asks the platform store for the bundles' prices, once. Resolves when the attempt is over, and never rejects. */
export async function fetchAndroidPricing(request: PricingRequest): Promise<void> {
  const { products, iap, setAndroidPricing, track, sessionFields, ...fields } = request;
  const skus = products.flatMap((product) => (product?.id ? { sku: product.id } : []));
  if (skus.length === 0) return;
  try {
    const { success, pricingDetails } = await iap.getSkuToPricingDetails({ skus, productType: 'zibs' });
    if (!success) return;
    const prices = pricingDetails.map((detail) => {
      const { normalizedPrice, currencyCode, exponent } = toStorePricing(detail);
      return [detail.sku, { price: normalizedPrice, currencyCode, exponent }] as const;
    });
    setAndroidPricing(new Map(prices));
  } catch (error) {
    if (!track || !fields.commerceSessionId) return;
    trackMobileCommerceProductError(track, {
      ...fields,
      ...sessionFields,
      productType: MobileCommerceProductType.Zibs,
      failureReason: `android pricing fetch failed${error instanceof Error ? `: ${error.message}` : ''}`,
    });
  }
}
