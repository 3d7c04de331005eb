/*
 * Checks that the purchase sheets' links to the website depend on the storefront of the viewer's
 * store account. The first test runs once per storefront and takes one page through the
 * subscription, gift, Nimbo and Zibs sheets, polling the number of links in each. The second looks
 * for an upgrade button under a DE storefront. Both set the service's storefront and flags before
 * they open the page.
 */
import { expect, it } from 'vitest';
import { withApp } from './app';

const app = withApp();

it.each([
  ['US', 1],
  ['DE', 0],
] as const)('a store account of %s: each sheet links to the website %s times', async (storefront, links) => {
  app.service.control('store', { storefront });
  app.service.control('set-flags', { 'pemmaro-nimbo-custom-color-upsell': true });
  const page = await app.openAs('me', '/theatre/orla');
  const tap = (testID: string) => page.getByTestId(testID).click();
  // A link may come after the prices.
  const expectLinks = (testID: string) => expect.poll(() => page.getByTestId(testID).count()).toBe(links);

  await tap('support-subscribe');
  await page.getByTestId('subscription-card-1').waitFor();
  await expectLinks('web-pricing-switch');
  await tap('support-panel-mode-gift');
  await page.getByTestId('gift-bundle-5').waitFor();
  await expectLinks('web-pricing-switch');

  // A full load leaves the theatre and its open sheet behind, so the next steps start from the
  // channel's chat.
  await page.goto(`${app.service.origin}/?channel=orla`);
  await tap('chat-settings-button');
  await tap('chat-settings-identity');
  await page.getByText('Unlock with Nimbo').click();
  await page.getByTestId('nimbo-tray-purchase').waitFor();
  await expectLinks('nimbo-tray-external-checkout');
  await tap('nimbo-tray-close');

  await tap('chat-tray-button-cheer');
  await tap('zibs-tray-get-zibs');
  await page.getByTestId('zibs-store-product-95').waitFor();
  await expectLinks('zibs-store-website');
});

it('offers no upgrade that only the website sells, where the store forbids a link to it', async () => {
  app.service.control('store', { storefront: 'DE' });
  app.service.control('set-flags', {
    pemmaro_t2t3_subs: 'treatment',
    pemmaro_t2t3_subs_international: 'ios_android_international',
  });
  // The viewer already holds a subscription bought on WEB, which is why the sheet ends up pointing
  // to the place of purchase.
  app.service.control('subscription', { channel: 'pax', tier: '1000', platform: 'WEB' });
  const page = await app.openAs('me', '/theatre/pax');
  await page.getByTestId('support-gift').click();
  expect(await page.getByTestId('upgrade-sub-button').count()).toBe(0);
  await page.getByTestId('support-panel-mode-subscribe').click();
  await page.getByText('Change or cancel it where you bought it.').waitFor();
});
