/*
 * Plays purchases as lists of moments in one browser session, and after each moment compares the
 * store's payments and the service's ledger with what is expected. `SITUATIONS` holds the lists,
 * and one parameterised test runs them, each from a service that starts over. `paid` and `got`
 * turn the service's records into short lines, so a double charge or a double booking shows up as
 * an extra line. State carries over from moment to moment, in the page as well as in the service.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';

const app = withApp();

/**
 * One step of a situation. The fields take effect in a fixed order, however a row writes them:
 * `set`, `as`, `isOffline`, `loses`, `taps`, `reads`, `hides`, and last `paid` with `got`. An
 * action or a text that is left out is skipped, but `paid` and `got` are compared even then, as
 * empty lists.
 */
interface Moment {
  /** Restarts the app as this viewer. */
  as?: string;
  /**
   * Stays in force for the moments that follow. Leaving it out keeps the network as it is, so
   * coming back online takes an explicit `false`.
   */
  isOffline?: boolean;
  /** What the store does, although three of its answers get lost. */
  loses?: string;
  /**
   * Run in the order of the list and before a restart, so that the restarted app finds the service
   * already changed.
   */
  set?: [control: string, input: object][];
  /** The test ids of what the viewer taps then. */
  taps?: string[];
  reads?: string;
  /** What only somebody else may read. */
  hides?: string;
  /** Who has paid by now, or is about to: the store accounts and the prices. */
  paid?: string[];
  /** Who has got it. */
  got?: string[];
}

const MONTH = 'subscription-card-1';
/**
 * The first tap opens the panel and the second buys. While the panel is still open, a moment taps
 * `MONTH` alone.
 */
const SUBSCRIBE = ['support-subscribe', MONTH];
const UPGRADE = ['upgrade-sub-button', MONTH];
const GIFT = ['support-gift', 'gift-bundle-5'];
const BUY_ZIBS = ['chat-tray-button-cheer', 'zibs-tray-get-zibs', 'zibs-store-product-1050'];

const IDENTITY = ['chat-settings-button', 'chat-settings-identity'];

/**
 * Shown while the outcome is open: the payment waits in the store, or it is made and the
 * confirmation hasn't come through. The purchase can still arrive, as later moments show.
 */
const UNCONFIRMED = "Your purchase isn't confirmed yet. There's no need to buy it again.";
const FAILED = 'There was an error processing your purchase. Please try again.';
/**
 * Ends a payment that the service refuses. The moment that reads it lists nothing as paid, so by
 * then the payment must be in a state that `paid` leaves out.
 */
const NOT_BOOKED = "We couldn't complete your purchase. If the store has charged you, ask it for a refund.";
const SUBSCRIBED = 'Subscribed to Pax';
/**
 * Written as `paid` builds it: account, price, and the state unless that is paid or finished.
 */
const WAITING = ['first: $6.49, waiting'];
/**
 * Spread into a moment, it expects one charge and one booked month. `PAID.paid` alone stands for a
 * charge without its booking.
 */
const PAID = { paid: ['first: $6.49'], got: ['me: Pax: Tier 1, 1 month'] };

/**
 * The declared type includes undefined, which is why rows that spread the result add `?? []`.
 */
const store = (settings: object): Moment['set'] => [['store', settings]];
/**
 * Without a title, this settles what still waits. The row with two gifts passes a title to settle
 * the later one alone.
 */
const SETTLED: Moment['set'] = [['settle-pending', {}]];

/**
 * Each moment's `paid` and `got` list everything since the start of its situation, not just what
 * the moment adds. Prices follow from the single month: 5 gifts are 5 × $6.49 = $32.45, 10 gifts
 * are $64.90, and the promoted $4.54 is $6.49 less 30%.
 */
const SITUATIONS: Record<string, Moment[]> = {
  'a subscription waits for cash, or for a parent, and is tapped again': [
    { set: store({ next: 'pending' }), taps: SUBSCRIBE, reads: UNCONFIRMED, paid: WAITING },
    { taps: [MONTH], reads: UNCONFIRMED, paid: WAITING },
    { set: SETTLED, reads: SUBSCRIBED, ...PAID },
  ],
  'gifts wait, the app restarts, and the store has another country before they are paid': [
    { set: store({ next: 'pending' }), taps: GIFT, reads: UNCONFIRMED, paid: ['first: $32.45, waiting'] },
    { as: 'me', set: store({ storefront: 'DE' }), paid: ['first: $32.45, waiting'] },
    {
      set: SETTLED,
      reads: 'Successfully gifted 5 subscriptions in Pax’s channel',
      paid: ['first: $32.45'],
      got: ['me: Pax: 5 gifts to the community'],
    },
  ],
  'Nimbo is paid in another run, and unlocks what shows': [
    {
      set: [
        ['set-flags', { 'pemmaro-nimbo-custom-color-upsell': true }],
        ...(store({ next: 'pending' }) ?? []),
      ],
      as: 'me',
      taps: [...IDENTITY, 'chat-identity-custom-color-unlock', 'nimbo-tray-purchase'],
      reads: UNCONFIRMED,
      paid: ['first: $12.99, waiting'],
    },
    { as: 'me', taps: IDENTITY, reads: 'Unlock with Nimbo', paid: ['first: $12.99, waiting'] },
    { set: SETTLED, reads: 'Successfully subscribed to Nimbo', paid: ['first: $12.99'], got: ['me: Nimbo'] },
    { hides: 'Unlock with Nimbo', paid: ['first: $12.99'], got: ['me: Nimbo'] },
  ],
  'of two gifts that wait, the later one is paid first': [
    { set: store({ next: 'pending' }), taps: GIFT, reads: UNCONFIRMED, paid: ['first: $32.45, waiting'] },
    {
      set: store({ next: 'pending' }),
      taps: ['gift-bundle-10'],
      paid: ['first: $32.45, waiting', 'first: $64.90, waiting'],
    },
    {
      set: [['settle-pending', { title: '10 gifts' }]],
      reads: 'Successfully gifted 10 subscriptions',
      paid: ['first: $32.45, waiting', 'first: $64.90'],
      got: ['me: Pax: 10 gifts to the community'],
    },
    {
      set: SETTLED,
      reads: 'Successfully gifted 5 subscriptions',
      paid: ['first: $32.45', 'first: $64.90'],
      got: ['me: Pax: 10 gifts to the community', 'me: Pax: 5 gifts to the community'],
    },
  ],
  'the store checks the card, and says "cancelled" meanwhile': [
    { set: store({ next: 'checking' }), taps: SUBSCRIBE, paid: ['first: $6.49, checking'] },
    { set: SETTLED, reads: SUBSCRIBED, ...PAID },
    { reads: "You're subscribed at Tier 1", ...PAID },
  ],
  'the service refuses what has been paid, since the viewer subscribes by now': [
    { set: store({ next: 'pending' }), taps: SUBSCRIBE, reads: UNCONFIRMED, paid: WAITING },
    {
      set: [
        ['subscription', { channel: 'pax' }],
        ['settle-pending', {}],
      ],
      reads: NOT_BOOKED,
    },
  ],
  'the store refuses this account the discount': [
    { set: [['promotion', { channel: 'pax' }]], as: 'me', taps: ['support-subscribe'], reads: '$4.54' },
    { set: store({ promotions: 'refused', next: 'buy' }), as: 'me', taps: SUBSCRIBE, ...PAID },
  ],
  "the service's answers get lost": [
    {
      set: store({ next: 'buy', lostAnswers: 4 }),
      taps: BUY_ZIBS,
      reads: UNCONFIRMED,
      paid: ['first: $15.99'],
      got: ['me: 1,050 Zibs'],
    },
    { reads: 'Successfully purchased 1,050 Zibs', paid: ['first: $15.99'], got: ['me: 1,050 Zibs'] },
  ],
  "the store's answers get lost once the service has booked": [
    { set: store({ next: 'buy' }), loses: 'finish', taps: SUBSCRIBE, reads: UNCONFIRMED, ...PAID },
    { reads: SUBSCRIBED, ...PAID },
  ],
  'the service is too busy to book': [
    { set: store({ next: 'buy', busyAnswers: 4 }), taps: SUBSCRIBE, reads: UNCONFIRMED, paid: PAID.paid },
    { reads: SUBSCRIBED, ...PAID },
  ],
  'another viewer is logged in when the payment comes': [
    { set: store({ next: 'pending' }), taps: SUBSCRIBE, reads: UNCONFIRMED, paid: WAITING },
    { as: 'ada', paid: WAITING },
    { set: SETTLED, taps: SUBSCRIBE, reads: 'Already purchased', hides: SUBSCRIBED, paid: PAID.paid },
    { as: 'me', reads: SUBSCRIBED, ...PAID },
  ],
  'the network goes right after the payment, and the viewer taps again': [
    { set: store({ next: 'buy', busyAnswers: 99 }), taps: SUBSCRIBE, reads: UNCONFIRMED, paid: PAID.paid },
    { isOffline: true, taps: [MONTH], reads: UNCONFIRMED, paid: PAID.paid },
    // A dialog that says "failed" would still be open.
    { isOffline: false, set: store({ busyAnswers: 0 }), reads: SUBSCRIBED, hides: FAILED, ...PAID },
  ],
  'a payment waits, the app restarts, and the network goes before the viewer taps again': [
    { set: store({ next: 'pending' }), taps: SUBSCRIBE, reads: UNCONFIRMED, paid: WAITING },
    { as: 'me', taps: ['support-subscribe'], reads: '$6.49', paid: WAITING },
    { isOffline: true, taps: [MONTH], reads: UNCONFIRMED, paid: WAITING },
    { isOffline: false, set: SETTLED, reads: SUBSCRIBED, ...PAID },
  ],
  'the store account has subscribed for another viewer': [
    { set: store({ next: 'buy' }), taps: SUBSCRIBE, reads: SUBSCRIBED, ...PAID },
    { as: 'ada', taps: SUBSCRIBE, reads: 'Already purchased', ...PAID },
  ],
  'an upgrade, on a phone with another store account': [
    { set: [['subscription', { channel: 'pax' }], ...(store({ account: 'second' }) ?? [])], as: 'me' },
    { taps: UPGRADE, reads: 'Bought with another account' },
  ],
  'the price changes while it shows': [
    { taps: ['support-subscribe'], reads: '$6.49' },
    { set: store({ storefront: 'JP', next: 'buy' }), taps: [MONTH], reads: FAILED },
    { taps: ['purchase-failure-modal-close'], reads: '¥700' },
    { taps: [MONTH], reads: SUBSCRIBED, paid: ['first: ¥700'], got: PAID.got },
  ],
};

/**
 * Gives one line for each payment, without those that are `asked` or `returned`. A waiting payment
 * reads `first: $6.49, waiting`, and the same one reads `first: $6.49` once its state is paid or
 * finished.
 */
const paid = () =>
  (app.service.control('payments') as { account: string; price: string; state: string }[])
    .filter(({ state }) => state !== 'asked' && state !== 'returned')
    .map(
      ({ account, price, state }) => `${account}: ${price}${/paid|finished/.test(state) ? '' : `, ${state}`}`,
    );

/**
 * Keeps the ledger's order. When the later of two gifts is settled first, its 10 gifts come first
 * here, though `paid` still lists the payment for 5 before it.
 */
const got = () =>
  (app.service.control('ledger') as { buyer: string; title: string }[]).map(
    ({ buyer, title }) => `${buyer}: ${title}`,
  );

/**
 * The wait for `load` starts before the sign-in, because the reload could otherwise be over before
 * anything waits for it. The login is pasted into source text, so it must not contain a quote.
 */
const restartAs = (page: Page, login: string) =>
  Promise.all([page.waitForEvent('load'), page.evaluate(`vexoraHost.signIn('${login}')`)]);

it.each(Object.entries(SITUATIONS))('Purchases: %s', async (_name, moments) => {
  // The situations share one service, so what the one before has bought must go before the flags
  // and the subscription are set.
  app.service.control('start-over');
  app.service.control('set-flags', { pemmaro_t2t3_subs: 'treatment' });
  app.service.control('subscription', { channel: 'pax', user: 'ada', tier: null });
  const page = await app.openAs('me', '/theatre/pax');
  for (const moment of moments) {
    for (const [name, input] of moment.set ?? []) app.service.control(name, input as never);
    if (moment.as) await restartAs(page, moment.as);
    if (moment.isOffline !== undefined) await page.context().setOffline(moment.isOffline);
    // `fetch` lets the request reach the store, and `abort` then keeps the answer from the page:
    // the store has acted, but the app can't know. After three such requests the route no longer
    // applies and a fourth gets its answer.
    if (moment.loses)
      await page.route(`**/store/${moment.loses}`, (route) => route.fetch().then(() => route.abort()), {
        times: 3,
      });
    for (const testID of moment.taps ?? []) await page.getByTestId(testID).click();
    if (moment.reads) await page.getByText(moment.reads).first().waitFor();
    // Comes after `reads`, since a text that hasn't shown yet counts as detached, too. With both
    // set, the new text is there before the old one is looked for.
    if (moment.hides) await page.getByText(moment.hides).waitFor({ state: 'detached' });
    // Polled, because a payment or a booking may follow the text on the page. Both lists are
    // compared as one object, so they have to be right at the same time.
    await expect
      .poll(() => ({ paid: paid(), got: got() }))
      .toEqual({ paid: moment.paid ?? [], got: moment.got ?? [] });
  }
});
