import type { StorePurchase } from '#app/commerce/core';
import type { ServiceContext } from '../../part';
import { perWorld, type World, type WorldUser } from '../../world';
import { addMonths, book, isBooked, type Listing } from '../commerce';
import { quote } from './checkout';
import { SELLERS } from './sellers';
import { settingsOf } from './settings';

/** What became of a question that the store's dialog asked. */
type PaymentState =
  /** Not answered yet, or cancelled. */
  | 'asked'
  /** The store checks the card by itself. The app has been told that the viewer cancelled. */
  | 'checking'
  /** The payment is to come: in cash, or once a parent has approved it. */
  | 'waiting'
  | 'paid'
  /** The host has had it booked, so the store needn't mention it any more. */
  | 'finished'
  /** The store keeps no money for what the service has refused. */
  | 'returned';

interface Payment {
  /** The store account that pays. */
  account: string;
  /** The viewer who was asked. A real store knows only the id that the host passes for them. */
  buyer: WorldUser;
  /** The terms that the dialog named. They hold however late the payment comes. */
  listing: Listing;
  title: string;
  price: string;
  askedAt: number;
  state: PaymentState;
}

/** The payments by the id that the host gave them before the dialog opened. It serves as the receipt too. */
export const paymentsOf = perWorld(() => new Map<string, Payment>());

const refusal = (message: string, code: string) => Object.assign(new Error(message), { code });

/** Whether the store account still has what was paid: a subscription until it renews, anything else until it is booked. */
const isOwned = ({ state, listing, askedAt }: Payment, now: number): boolean =>
  state === 'paid' || (state === 'finished' && addMonths(askedAt, listing.months ?? 0) > now);

/** Opens the store's dialog. Throws where a real store, or the host's look at its account, would refuse. */
export function ask(world: World, buyer: WorldUser | null, id: string, purchase: StorePurchase) {
  const { listing, order, price, terms, buyer: viewer } = quote(world, buyer, purchase);
  const { account } = settingsOf(world);
  const payments = [...paymentsOf(world).values()];
  const isTaken = payments.some(
    (one) =>
      one.account === account &&
      one.buyer !== viewer &&
      one.listing.sku === listing.sku &&
      isOwned(one, world.now()),
  );
  if (isTaken) throw refusal('This store account owns it already.', 'owned');
  if (purchase.isUpgrade) {
    // What was never paid here was bought with the first account.
    const old = payments.findLast(
      (one) =>
        one.buyer === viewer &&
        one.state === 'finished' &&
        purchase.oldSubSkus?.includes(one.listing.sku ?? ''),
    );
    if (!purchase.oldSubSkus?.length || (old?.account ?? 'first') !== account)
      throw refusal('This store account has no subscription to replace.', 'other-account');
  }
  const { title } = order;
  paymentsOf(world).set(id, {
    account,
    buyer: viewer,
    listing,
    title,
    price,
    askedAt: world.now(),
    state: 'asked',
  });
  return { title, price, terms };
}

const ANSWERS = { buy: 'paid', pending: 'waiting', checking: 'checking' } as const;
export type PaymentAnswer = keyof typeof ANSWERS;

export function pay(world: World, id: string, answer: PaymentAnswer): void {
  const payment = paymentsOf(world).get(id);
  if (payment?.state === 'asked') payment.state = ANSWERS[answer];
}

/** The host has had the payment booked. */
export function finish(world: World, id: string): void {
  const payment = paymentsOf(world).get(id);
  if (payment?.state === 'paid') payment.state = 'finished';
}

/** What the store lists for this phone's account until the host finishes it. */
export const unfinishedPayments = (world: World) =>
  [...paymentsOf(world)]
    .filter(
      ([, { account, state }]) => account === settingsOf(world).account && /^(waiting|paid)$/.test(state),
    )
    .map(([id, { state }]) => ({ id, isPaid: state === 'paid' }));

/** Ends the payments that wait, or only those for what the title names, and says what became of each. */
export function settlePending(world: World, isPaid: boolean, wanted = ''): string[] {
  const waiting = [...paymentsOf(world).values()].filter(
    ({ state, title }) => /^(checking|waiting)$/.test(state) && title.includes(wanted),
  );
  for (const payment of waiting) payment.state = isPaid ? 'paid' : 'returned';
  return waiting.map(({ title, state }) => `${title}: ${state}`);
}

/** Gives a buyer what they have paid for. A receipt counts once, and for nobody else. */
export function charge(
  service: ServiceContext,
  viewer: WorldUser | null,
  receipt: string,
  purchase: StorePurchase,
): void {
  const { world } = service;
  if (viewer && isBooked(world, receipt, viewer)) return;
  const payment = paymentsOf(world).get(receipt);
  if (!viewer || !payment) {
    // The receipt of another host, whose store isn't this one.
    const { buyer, order, price } = quote(world, viewer, purchase);
    book(service, { receipt, buyer, via: 'store', price }, () => order);
    return;
  }
  const { buyer, listing, price, state } = payment;
  if (buyer !== viewer) throw new Error('Somebody else has paid for this.');
  if (state !== 'paid') throw new Error('Nobody has paid for this.');
  try {
    const seller = SELLERS[purchase.productType];
    if (!seller || listing.id !== purchase.offerID) throw new Error('There is no such offer.');
    book(service, { receipt, buyer, via: 'store', price }, () =>
      seller.order(purchase, listing, buyer, world),
    );
  } catch (error) {
    payment.state = 'returned';
    throw error;
  }
}
