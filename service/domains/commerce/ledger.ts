import type { StorePurchase } from '#app/commerce/core';
import type { ServiceContext } from '../../part';
import { addRecord } from '../../records';
import { perWorld, type World, type WorldUser } from '../../world';
import type { Listing } from './offers';

/** Something that a buyer may buy now. */
export interface Order {
  /** The order's name in the store's dialog, on the checkout page and in the ledger. */
  title: string;
  listing: Listing;
  /** The quantity, for a listing that is sold by number. */
  count?: number;
  /** Gives the buyer what they paid for. */
  fulfil(service: ServiceContext): void;
}

/** Sells one product type in the platform store. `domains/store/sellers.ts` lists them. */
export interface Seller<Item extends Listing = Listing> {
  /** Everything that the store may be asked to price for this buyer. */
  listings(world: World, buyer: WorldUser | null): Item[];
  /** Returns a purchase's order, or throws to refuse. The store has found the listing, and checks SKU and price. */
  order(purchase: StorePurchase, listing: Item, buyer: WorldUser, world: World): Order;
}

export interface Payment {
  receipt: string;
  buyer: WorldUser;
  via: 'store' | 'website' | 'aurix';
  /** The price as the buyer saw it, such as "$6.49". */
  price: string;
}

interface LedgerEntry extends Omit<Payment, 'buyer'> {
  buyer: string;
  title: string;
}

/** The ledger's entries by receipt id. */
export const ledgerOf = perWorld(() => new Map<string, LedgerEntry>());

/** Whether a receipt is booked. Throws if somebody else's purchase has used it up. */
export function isBooked(world: World, receipt: string, buyer: WorldUser): boolean {
  const entry = ledgerOf(world).get(receipt);
  if (entry && entry.buyer !== buyer.login) throw new Error('Somebody else has paid for this.');
  return entry !== undefined;
}

/** Books an order and fulfils it. A receipt counts once, and `createOrder` isn't asked again for a repeated one. */
export function book(
  service: ServiceContext,
  payment: Payment,
  createOrder: () => Pick<Order, 'title' | 'fulfil'>,
): void {
  if (isBooked(service.world, payment.receipt, payment.buyer)) return;
  const { title, fulfil } = createOrder();
  const entry = { ...payment, buyer: payment.buyer.login, title };
  ledgerOf(service.world).set(payment.receipt, entry);
  addRecord(service.world, 'purchase', title, entry);
  fulfil(service);
}

export const formatMoney = (minorUnits: number, currency = 'USD', exponent = 2): string =>
  new Intl.NumberFormat('en', { style: 'currency', currency }).format(minorUnits / 10 ** exponent);

/** What renews and when, or that nothing does. */
export function renewalTermsOf({ months, trialDays }: Listing, regularPrice: string, now: number): string {
  if (!months) return 'One payment. Nothing renews.';
  const renewsAt = trialDays ? now + trialDays * 86_400_000 : addMonths(now, months);
  const date = new Date(renewsAt).toLocaleDateString('en', { dateStyle: 'long' });
  return `Renews on ${date} for ${regularPrice}, and then every ${months === 1 ? 'month' : `${months} months`} until you cancel.`;
}

export function addMonths(ms: number, months: number): number {
  const date = new Date(ms);
  return date.setUTCMonth(date.getUTCMonth() + months);
}
