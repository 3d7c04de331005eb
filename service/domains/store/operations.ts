import type { StorePricesRequest } from '#app/commerce/core';
import type { ServiceContext } from '../../part';
import type { WorldUser } from '../../world';
import type { StorePurchase } from '../commerce';
import { charge, pendingOf, priceSkus, quote } from './checkout';
import { settingsOf } from './settings';

export interface StoreCall {
  service: ServiceContext;
  viewer: WorldUser | null;
}

/** What the browser's store asks: POST /store/<name>. Each throws to refuse. */
export const OPERATIONS = {
  settings: ({ service }: StoreCall) => settingsOf(service.world),

  prices({ service: { world }, viewer }: StoreCall, request: StorePricesRequest) {
    const { prices } = settingsOf(world);
    if (prices === 'fail') return { success: false };
    const details = priceSkus(world, viewer, request);
    const spoil = (detail: object) => ({ ...detail, normalizedPrice: 6.49, exponent: 'two' });
    return { success: true, pricingDetails: prices === 'malformed' ? details.map(spoil) : details };
  },

  /** The dialog's texts, and the outcome that skips the dialog. */
  quote({ service: { world }, viewer }: StoreCall, purchase: StorePurchase) {
    const { order, price, terms } = quote(world, viewer, purchase);
    const settings = settingsOf(world);
    const { next } = settings;
    settings.next = 'ask';
    return { title: order.title, price, terms, next };
  },

  purchase(
    { service, viewer }: StoreCall,
    { receipt, purchase, isPending }: { receipt: string; purchase: StorePurchase; isPending?: boolean },
  ) {
    if (!receipt) throw new Error('A purchase needs a receipt id.');
    if (!isPending) {
      charge(service, viewer, receipt, purchase);
      return { success: true };
    }
    const { buyer } = quote(service.world, viewer, purchase);
    pendingOf(service.world).set(receipt, { buyer, purchase });
    return { success: false, pending: true };
  },
};
