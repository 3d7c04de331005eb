/*
 * Runs cheering and buying Zibs through the chat tray, the composer's header and the store.
 * `beforeEach` puts the balance, the minimum and the store back to known values, and the tests
 * then follow exact sums through each cheer and purchase. The later numbers in a test therefore
 * depend on every step before them. Failures, such as a lost response or missing prices, are set
 * with `control` just before the step that should meet them.
 */
import type { Page } from 'playwright-core';
import { beforeEach, expect, it } from 'vitest';
import { withApp } from './app';
import { SIZES } from './browser';
import { pressNow } from './press-now';
import { snackbar } from './snackbar';

const app = withApp();

const tap = (page: Page, testID: string) => page.getByTestId(testID).click();
const shows = (page: Page, testID: string, text: string) =>
  page.getByTestId(testID).getByText(text).first().waitFor();
/**
 * The name must match exactly, or "Buy" would also find buttons such as one that starts with "Buy"
 * and goes on with an amount.
 */
const answerStore = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const field = (page: Page) => page.getByTestId('composer-input');
/**
 * Tests compare this with a count taken earlier, so purchases from other tests don't matter.
 */
const purchases = () => (app.service.control('ledger') as unknown[]).length;

async function openTray(channel = 'orla', login = 'me') {
  const page = await app.openAs(login, `/?channel=${channel}`);
  await tap(page, 'chat-tray-button-cheer');
  return page;
}

beforeEach(() => {
  // One test below turns this flag on, so it is turned off again for the others.
  app.service.control('set-flags', { 'pemmaro-corvale': false });
  app.service.control('zibs', { balance: 1250, cheered: 250 });
  app.service.control('cheer-minimum', { channel: 'orla', minimum: 1 });
  app.service.control('store', { eligibility: 'eligible', prices: 'ok' });
});

it('Zibs: cheers from the tray, follows the minimum, and buys what is missing without sending the draft', async () => {
  const page = await openTray();
  await tap(page, 'cheer-tile-Cheer-100');
  await shows(page, 'zibs-header', 'Cheering with 100 Zibs');
  await shows(page, 'zibs-header-badge', '250/1,000');
  await tap(page, 'composer-send');
  await tap(page, 'chat-rules-accept');
  await page.getByTestId('zibs-header').waitFor({ state: 'detached' });
  await tap(page, 'chat-tray-button-cheer');
  await tap(page, 'cheer-tile-Cheer-100');
  // The first cheer of 100 raised the badge progress from 250 to 350 and lowered the balance from
  // 1,250 to 1,150. The header shows the balance without taking off the cheer that is still in the
  // draft.
  await shows(page, 'zibs-header-badge', '350/1,000');
  await shows(page, 'zibs-header', '1,150');
  // The new minimum is pushed to an open page, so the page must be listening before it changes.
  await app.waitForListener('channel-cheer-settings');
  app.service.control('cheer-minimum', { channel: 'orla', minimum: 500 });
  await page.getByTestId('cheer-tile-Cheer-500').waitFor();
  await shows(page, 'zibs-header', 'Cheers start at 500 Zibs here.');

  await field(page).fill('Cheer5000');
  // 5,000 less the balance of 1,150 leaves 3,850 to buy, and the bundle of 5,550 covers it.
  await shows(page, 'zibs-header', 'Buy 3,850 Zibs to Cheer');
  await shows(page, 'zibs-header', 'Buy 5,550 Zibs for $79.99');
  await tap(page, 'zibs-header-buy');
  await answerStore(page, 'Fail');
  await tap(page, 'zibs-header-purchase-error-close');
  await tap(page, 'zibs-header-buy');
  await answerStore(page, 'Buy');
  await shows(page, 'zibs-header', 'Cheering with 5,000 Zibs');
  // The purchase must leave the draft in the field, for the viewer to send.
  expect(await field(page).inputValue()).toBe('Cheer5000');

  await tap(page, 'composer-send');
  await page.getByTestId('zibs-header').waitFor({ state: 'detached' });
  // A new cheer in the draft brings the header back. The balance is 1,150 + 5,550 - 5,000 = 1,700.
  await field(page).fill('Cheer500');
  await shows(page, 'zibs-header', '1,700');
  await shows(page, 'zibs-header', 'You have the top Zibs badge');
});

it('Zibs: charges a cheer once when a rotation comes between its request and its retry or response', async () => {
  // This stage is upright only, so each rotation mounts a new composer.
  app.service.control('set-flags', { 'pemmaro-corvale': true });
  const page = await app.openAs(
    'me',
    '/?surface=VexoraRNTheatre&channelLogin=juniper&hasPortraitRendition=true',
  );
  await tap(page, 'corvale-ftue-dismiss');
  await tap(page, 'chat-tray-button-cheer');
  const operation = 'ChatInput_SendCheer';
  await tap(page, 'cheer-tile-Cheer-100');
  // The cheer is still charged although the page can't confirm it: the balance below is 1,150, not
  // 1,250.
  app.service.control('next-answer', { operation, after: true });
  await tap(page, 'composer-send');
  await tap(page, 'chat-rules-accept');
  await snackbar(page, "We couldn't confirm your cheer").waitFor();
  await page.setViewportSize(SIZES.landscape);
  await shows(page, 'zibs-header', '1,150');

  // Waits until one reader is left in the chat after the rotation, so that the message below is
  // sent to the new stage.
  await expect.poll(() => app.service.control('chat-readers', { channel: 'juniper' })).toBe(1);
  app.service.control('chat-say', { channel: 'juniper', login: 'mira', text: 'hello' });
  await page.getByTestId('chat-message-name').filter({ hasText: 'Mira' }).last().click();
  await tap(page, 'chat-viewer-card-message-reply');
  await page.getByPlaceholder('Write a reply').waitFor();
  let release = () => {};
  // The executor runs at once, so `release` is already the real function when the route is set up.
  const held = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route(
    () => true,
    async (route) => {
      // Only the cheer's request is held. Everything else goes on, so the page can rotate and
      // rebuild itself meanwhile.
      if (route.request().postData()?.includes(operation)) await held;
      await route.continue();
    },
  );
  // A handle stays with this one element, while a locator would find the new composer's field. It
  // shows when the old composer is gone, which must be before the response is let through.
  const first = await field(page).elementHandle();
  await tap(page, 'composer-send');
  await page.setViewportSize(SIZES.portrait);
  await first?.waitForElementState('hidden');
  await shows(page, 'zibs-header', 'Cheering with 100 Zibs');
  release();
  // The new composer has to clear the draft, although the old one sent it.
  await expect.poll(() => field(page).inputValue()).toBe('');
  // The next message isn't a reply.
  await page.getByPlaceholder('Message').waitFor();
  await field(page).fill('Cheer1');
  // Still 1,150: a second charge for the retry would have left 1,050.
  await shows(page, 'zibs-header', '1,150');
});

it('Zibs: sells a bundle in the store after failed prices and a cancel, and fetches each picture once', async () => {
  app.service.control('store', { prices: 'fail' });
  const page = await openTray();
  const pictures: string[] = [];
  page.on('request', (request) => request.url().includes('-assets/zibs/') && pictures.push(request.url()));
  const before = purchases();
  await tap(page, 'zibs-tray-get-zibs');
  await page.getByTestId('zibs-store-failed-retry').waitFor();
  app.service.control('store', { prices: 'ok' });
  await tap(page, 'zibs-store-failed-retry');
  const animations = page.getByTestId(/^zibs-bundle-animation/);
  await expect.poll(() => animations.count()).toBe(7);
  // The cancel comes first and must leave the store open and usable for the purchase.
  for (const answer of ['Cancel', 'Buy']) {
    await tap(page, 'zibs-store-product-1050');
    // While the store waits for an answer, the other products can't be bought.
    await expect.poll(() => page.getByTestId('zibs-store-product-95').isDisabled()).toBe(true);
    await answerStore(page, answer);
  }
  await snackbar(page, 'Successfully purchased 1,050 Zibs').waitFor();
  await page.getByTestId('zibs-store-product-95').waitFor({ state: 'detached' });
  // 1,250 + 1,050. The ledger grows by one only, since the cancelled attempt must not count.
  await shows(page, 'zibs-tray', '2,300');
  expect(purchases()).toBe(before + 1);

  await tap(page, 'zibs-tray-get-zibs');
  await expect.poll(() => animations.count()).toBe(7);
  // Every request is recorded, repeats included, so a picture fetched again on the second visit
  // would raise the count.
  expect(pictures).toHaveLength(9);

  // The wait for the new page starts together with the tap, because a page that opens before the
  // wait would be missed.
  const [site] = await Promise.all([page.context().waitForEvent('page'), tap(page, 'zibs-store-website')]);
  await site.getByText('Signed in as').waitFor();
  await site.getByRole('link', { name: '95 Zibs' }).click();
  await site.getByRole('button', { name: /^Pay/ }).click();
  await shows(page, 'zibs-store', 'You have 2,395 Zibs');
});

it('Zibs: recovers from failed cheermotes, and explains a failed catalogue and a device that cannot pay', async () => {
  app.service.control('store', { eligibility: 'restricted' });
  for (const operation of ['ChatCheermotes', 'ZibsBuyCardOffers'])
    app.service.control('next-answer', { operation, error: 'service error', times: 20 });
  const page = await openTray();
  await page.getByTestId('zibs-palette-error').waitFor();
  await expect
    .poll(async () => {
      // Each attempt closes a store that is still open and opens it again, until the message is
      // caught.
      if (await page.getByTestId('zibs-store-close').isVisible()) await tap(page, 'zibs-store-close');
      await tap(page, 'zibs-tray-get-zibs');
      return page
        .getByTestId(/^snack-/)
        .getByText("Zibs aren't available to buy right now.")
        .count();
    })
    .toBeGreaterThan(0);
  await page.getByTestId('zibs-tray-balance-retry').waitFor();
  // Ends the errors while the device stays restricted. The retry then loads the cheermotes, and
  // the header names the device's limit.
  app.service.control('forget-answers');
  await pressNow(page.getByTestId('zibs-tray-balance-retry'));
  // 5,000 is more than the balance of 1,250, so the header offers to buy.
  await tap(page, 'cheer-tile-Cheer-5000');
  await tap(page, 'zibs-header-buy');
  await shows(page, 'zibs-header-cannot-buy', 'Purchase Unavailable');
});

it.each([
  ['plain_jane', 'me', 'Cheering is not available here.'],
  ['orla', 'orla', "You can't cheer in your own channel."],
])('offers no cheermotes in %s to %s', async (channel, login, notice) => {
  app.service.control('stream-up', { login: channel });
  await shows(await openTray(channel, login), 'zibs-tray', notice);
});

it('Zibs: asks a viewer who is signed out to sign in', async () => {
  const page = await app.open('/theatre/orla');
  await tap(page, 'chat-tray-button-cheer');
  await page.waitForURL(/login/);
});
