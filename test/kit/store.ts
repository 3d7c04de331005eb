import type { StorePricesRequest } from '#app/commerce/core';

/** Fakes the store's host module: each SKU costs $10, or $7.50 under a promotion that the store grants. */
export const createFakeStore = ({ grantsPromotions = true } = {}) => ({
  checkEligibility: async () => ({ eligible: true }),
  getAppStoreCountryCode: async () => ({ countryCode: 'US' }),
  async getSkuToPricingDetails({ skus }: StorePricesRequest) {
    const pricingDetails = skus.map(({ sku, googlePromotionReference, promotionalSKU }) => {
      const price = { sku, currencyCode: 'USD', exponent: '2', normalizedPrice: 1000 };
      const isPromoted = grantsPromotions && (googlePromotionReference || promotionalSKU);
      return isPromoted ? { ...price, normalizedPrice: 750, regularNormalizedPrice: 1000 } : price;
    });
    return { success: true, pricingDetails };
  },
});
