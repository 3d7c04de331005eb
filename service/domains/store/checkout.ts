import type { StorePricesRequest, StoreProductType, StorePurchase } from '#app/commerce/core';
import type { World, WorldUser } from '../../world';
import { discounted, formatMoney, type Listing, renewalTermsOf, totalOf } from '../commerce';
import { SELLERS } from './sellers';
import { STOREFRONTS, settingsOf } from './settings';

const PROMO_SUFFIX = /\.promo$/;

/** What the store sells to a viewer, on the terms that it gives this phone's store account. */
function listingsFor(world: World, productType: StoreProductType, buyer: WorldUser | null): Listing[] {
  const listings = SELLERS[productType]?.listings(world, buyer) ?? [];
  return settingsOf(world).promotions === 'granted'
    ? listings
    : listings.map((listing) => ({ ...listing, promotion: undefined, trialDays: undefined }));
}

/** The prices of SKUs. A promotional price needs a request that names the promotion or its SKU. */
export function priceSkus(world: World, buyer: WorldUser | null, { skus, productType }: StorePricesRequest) {
  const { currency, exponent, convert } = STOREFRONTS[settingsOf(world).storefront];
  const listings = listingsFor(world, productType, buyer);
  const micros = (minorUnits: number) => String(minorUnits * 10 ** (6 - exponent));
  return skus.flatMap(({ sku, googlePromotionReference, promotionalSKU }) => {
    const listing = listings.find((one) => one.sku === sku.replace(PROMO_SUFFIX, ''));
    if (!listing) return [];
    const isPromoted = googlePromotionReference || promotionalSKU || PROMO_SUFFIX.test(sku);
    const regular = convert(listing.cents);
    const price = isPromoted ? discounted(regular, listing.promotion?.percent) : regular;
    return {
      sku,
      currencyCode: currency,
      exponent: String(exponent),
      normalizedPrice: price,
      rawPrice: micros(price),
      ...(price !== regular && { regularNormalizedPrice: regular, regularRawPrice: micros(regular) }),
    };
  });
}

/** What a purchase would buy and cost. Throws unless its offer, SKU and price agree with the store's. */
export function quote(world: World, buyer: WorldUser | null, purchase: StorePurchase) {
  if (!buyer) throw new Error('Nobody is signed in.');
  const seller = SELLERS[purchase.productType];
  const listing = listingsFor(world, purchase.productType, buyer).find(({ id }) => id === purchase.offerID);
  if (!seller || !listing || listing.isEligible === false) throw new Error('There is no such offer.');
  const sku = purchase.skuDetails?.sku.replace(PROMO_SUFFIX, '');
  // Gift bundles and Zibs go by their offer alone.
  if (sku ? sku !== listing.sku : listing.months) throw new Error("The SKU is not the offer's.");

  const order = seller.order(purchase, listing, buyer, world);
  const { currency, exponent, convert } = STOREFRONTS[settingsOf(world).storefront];
  const regular = convert(listing.cents);
  const total = totalOf(listing, order.count ?? listing.quantity?.min, regular);
  if (purchase.currency !== currency || purchase.exponent !== exponent || purchase.total !== total) {
    throw new Error("The price is not the offer's.");
  }
  const money = (amount: number) => formatMoney(amount, currency, exponent);
  const terms = renewalTermsOf(listing, money(regular), world.now());
  return { buyer, listing, order, price: money(total), terms };
}
