/*
 * Answers the browser's calls to the platform store and offers the controls that steer it. A POST
 * below /store/ is matched to an entry of OPERATIONS, run for the viewer whom the bearer token
 * names, and answered as JSON. Requests and controls share the settings and payments kept for the
 * world, so a control affects the requests that follow it.
 */
import { bearerOf, readJson, sendJson } from '../../http';
import type { Domain, Page } from '../../part';
import { OPERATIONS } from './operations';
import { paymentsOf, settlePending } from './payments';
import { changeSettings, SETTINGS_HELP, settingsOf } from './settings';

const serveOperation: Page = async ({ request, response, url }, service) => {
  // Only the object's own entries are compared, so a path such as /store/constructor finds
  // nothing.
  const operation = Object.entries(OPERATIONS).find(([name]) => url.pathname === `/store/${name}`)?.[1];
  if (!operation || request.method !== 'POST') return false;
  try {
    const viewer = service.world.viewerOf(bearerOf(request));
    const settings = settingsOf(service.world);
    const isBooking = operation === OPERATIONS.purchase;
    // Neither says anything about the purchase.
    if (isBooking && !viewer) return sendJson(response, { message: 'Unauthorized' }, 401);
    // This comes before the body is read and the operation runs, so nothing is booked. With
    // busyAnswers at 2, two bookings get a 429 and the third goes through.
    if (isBooking && settings.busyAnswers > 0) {
      settings.busyAnswers--;
      return sendJson(response, { message: 'Too many requests' }, 429);
    }
    const result = operation({ service, viewer }, (await readJson(request)) as never);
    // The operation has already run, so the booking stands although its answer is lost. A refused
    // booking has thrown by now and uses up none of the count.
    if (isBooking && settings.lostAnswers > 0) {
      settings.lostAnswers--;
      // The client gets a 200 whose JSON breaks off after one brace, because the connection is
      // destroyed once that is written.
      response.writeHead(200, { 'content-type': 'application/json' }).write('{', () => response.destroy());
      return true;
    }
    return sendJson(response, { result });
  } catch (error) {
    // Errors from `refusal` bring their own code, such as "owned"; a plain Error is sent as
    // "refused".
    const { message, code = 'refused' } = error as Error & { code?: string };
    return sendJson(response, { error: { message, code } });
  }
};

/** The platform store behind the browser's host: its prices, purchases and faults. */
export const store: Domain = {
  title: 'The platform store',
  pages: { '/store/': serveOperation },
  thingsToTry: [
    {
      title: 'Pay while the network loses the answers',
      hint: 'Get Zibs with the Zibs button beside the field. The app says that nothing is confirmed yet, and soon that it is.',
      channel: 'orla',
      before: [['store', { lostAnswers: 5 }]],
    },
    {
      title: 'Pay in cash, days later',
      hint: 'Subscribe, and reload the app. Then run "settle-pending" on /service: the app says what you have got.',
      channel: 'pax',
      before: [['store', { next: 'pending' }]],
    },
  ],
  controls: {
    store: {
      about: `Sets up the store: ${SETTINGS_HELP}. The app keeps prices for ten minutes, or until a purchase fails.`,
      example: { storefront: 'JP' },
      run: (change, { world }) => changeSettings(world, change),
    },
    'settle-pending': {
      about:
        'Ends the payments that wait: the store gets the money, or with "paid": false gives up on them. "title" picks one.',
      example: { paid: true },
      // Only a literal false gives up on the payments; leaving "paid" out settles them as paid.
      run: ({ paid, title = '' }, { world }) => settlePending(world, paid !== false, String(title)),
    },
    payments: {
      about:
        'Lists what the store has asked its accounts to pay, and what became of that. `ledger` says who has got it.',
      run: (_input, { world }) =>
        [...paymentsOf(world).values()].map(({ account, title, price, state }) => ({
          account,
          title,
          price,
          state,
        })),
    },
  },
};
