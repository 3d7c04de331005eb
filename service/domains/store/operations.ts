import type { StorePricesRequest, StorePurchase } from '#app/commerce/core';
import type { ServiceContext } from '../../part';
import type { WorldUser } from '../../world';
import { priceSkus } from './checkout';
import { ask, charge, finish, type PaymentAnswer, pay, unfinishedPayments } from './payments';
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
  ask({ service: { world }, viewer }: StoreCall, { id, purchase }: { id: string; purchase: StorePurchase }) {
    const dialog = ask(world, viewer, id, purchase);
    const settings = settingsOf(world);
    const { next } = settings;
    settings.next = 'ask';
    return { ...dialog, next };
  },

  /** The viewer pays in the dialog, now or later. */
  pay: ({ service }: StoreCall, { id, answer }: { id: string; answer: PaymentAnswer }) =>
    pay(service.world, id, answer),

  /** What the store account has paid for, or is about to, and the host hasn't finished. */
  unfinished: ({ service }: StoreCall) => unfinishedPayments(service.world),

  finish: ({ service }: StoreCall, { id }: { id: string }) => finish(service.world, id),

  /** The service's side: gives the viewer what the receipt is for. */
  purchase(
    { service, viewer }: StoreCall,
    { receipt, purchase }: { receipt: string; purchase: StorePurchase },
  ) {
    if (!receipt) throw new Error('A purchase needs a receipt id.');
    charge(service, viewer, receipt, purchase);
    return { success: true };
  },
};
