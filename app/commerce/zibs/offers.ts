import type { IntlShape } from 'react-intl';
import { formatPrice, isNativeiOS, type OfferDetails, toMajorUnits } from '../core';
import type { ZibsProduct } from './query';

/** The platform store's price of one SKU, in minor units. */
export interface StorePrice {
  price: number;
  currencyCode: string;
  exponent: number;
}

/** The store's prices by SKU, which is the product's id. */
export type ZibsPricing = ReadonlyMap<string, StorePrice>;

/** A priced bundle. */
export interface SuggestedOffer extends OfferDetails {
  zibsAmount: number;
}

type MaybeProduct = ZibsProduct | null | undefined;

export function eligibleOfferOf(product: MaybeProduct) {
  const offer = product?.offers?.[0];
  return offer?.eligibility?.isEligible ? offer : null;
}

export function getOfferDetailsForAndroid(
  product: MaybeProduct,
  storePrice: StorePrice | null | undefined,
): OfferDetails | null {
  const offer = eligibleOfferOf(product);
  if (!product || !offer || !storePrice) return null;
  const { price, currencyCode, exponent } = storePrice;
  return {
    productID: product.id,
    offerID: offer.id,
    isEligible: true,
    currency: currencyCode,
    exponent,
    price,
    tax: 0,
    total: price,
    isTaxInclusive: true,
  };
}

/** Prices a product by the catalogue's own preview price. */
export function getOfferDetailsForIOS(product: MaybeProduct): OfferDetails | null {
  const offer = eligibleOfferOf(product);
  const preview = offer?.listing?.chargeModel?.internal?.previewPrice;
  const pricing = preview?.productPricing;
  if (!product || !offer || !preview || pricing?.__typename !== 'FixedPricing') return null;
  const { price, tax, total } = pricing;
  if (typeof total !== 'number') return null;
  const { currency, exponent, isTaxInclusive } = preview;
  return {
    productID: product.id,
    offerID: offer.id,
    isEligible: true,
    currency,
    exponent,
    price,
    tax,
    total,
    isTaxInclusive,
  };
}

export const getOfferDetailsForPlatform = (product: ZibsProduct, pricing: ZibsPricing): OfferDetails | null =>
  getOfferDetailsForAndroid(product, pricing.get(product.id));

const withAmount = (product: MaybeProduct, offer: OfferDetails | null): SuggestedOffer | null =>
  product && offer ? { ...offer, zibsAmount: product.amount } : null;

export const createSuggestedOfferFromProduct = (
  product: MaybeProduct,
  storePrice: StorePrice | null | undefined,
): SuggestedOffer | null => withAmount(product, getOfferDetailsForAndroid(product, storePrice));

/** The bundles that this platform can sell, in the catalogue's order. */
export const priceProducts = (products: readonly ZibsProduct[], pricing: ZibsPricing): SuggestedOffer[] =>
  products.flatMap(
    (product) =>
      withAmount(
        product,
        isNativeiOS() ? getOfferDetailsForIOS(product) : getOfferDetailsForPlatform(product, pricing),
      ) ?? [],
  );

/** The smallest bundle that covers a shortfall; null when even the largest is too small. */
export const coveringOffer = (offers: readonly SuggestedOffer[], shortfall: number): SuggestedOffer | null =>
  offers.filter(({ zibsAmount }) => zibsAmount >= shortfall).sort((a, b) => a.zibsAmount - b.zibsAmount)[0] ??
  null;

export const formatOfferPrice = (intl: IntlShape, { total, exponent, currency }: OfferDetails): string =>
  formatPrice(toMajorUnits(total, exponent), currency, {}, intl);
