import type { WorldUser } from '../../world';
import { setZibs } from '../cheering';
import { type Listing, type Order, type Seller, toOffer } from '../commerce';

export interface Bundle extends Listing {
  amount: number;
}

/** The bundles: the number of Zibs, and the price in the platform store in US cents. */
const PRICES = [
  [95, 149],
  [245, 399],
  [510, 799],
  [1050, 1599],
  [2750, 3999],
  [5550, 7999],
  [11_500, 15_999],
  [25_000, 32_999],
] as const;
const PROMOTED = 510;
/** The size of a bundle that is listed, but that nobody is eligible for. */
const WITHHELD = 25_000;
const WEB_SHARE = 0.85;

export const bundlesFor = (platform: string): Bundle[] =>
  PRICES.map(([amount, cents]) => ({
    id: `zibs-${platform.toLowerCase()}-${amount}`,
    platform,
    sku: platform === 'WEB' ? undefined : `zibs.${amount}`,
    cents: platform === 'WEB' ? Math.round(cents * WEB_SHARE) : cents,
    isEligible: amount !== WITHHELD,
    amount,
  }));

export const productsFor = (platform: string) =>
  bundlesFor(platform).map((bundle) => ({
    id: bundle.sku ?? bundle.id,
    amount: bundle.amount,
    promo: bundle.amount === PROMOTED ? { id: 'zibs-special' } : null,
    offers: [toOffer(bundle)],
  }));

export const orderOf = (bundle: Bundle, buyer: WorldUser): Order => ({
  title: `${bundle.amount.toLocaleString('en')} Zibs`,
  listing: bundle,
  fulfil: (service) => setZibs(service, buyer, Number(buyer.zibsBalance ?? 0) + bundle.amount),
});

export const zibsSeller: Seller<Bundle> = {
  listings: () => bundlesFor('ANDROID'),
  order(purchase, bundle, buyer) {
    if (purchase.productID !== bundle.sku || purchase.zibsAmount !== bundle.amount) {
      throw new Error("The bundle is not the offer's.");
    }
    return orderOf(bundle, buyer);
  },
};
