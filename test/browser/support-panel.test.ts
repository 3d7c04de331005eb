/*
 * Follows purchases through the support panel, from the prices to the state that a viewer sees
 * afterwards, with the store, the website and their failures played by the service. Tests set the
 * flags, the subscription and the store's behaviour first, then open a page as the same viewer.
 * Because that state is shared, several tests set the subscription they need before they start, or
 * restore the store at their end.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { leaveAndReturn } from './away';
import { snackbar } from './snackbar';

const app = withApp();

const ledger = () => app.service.control('ledger') as unknown[];
/**
 * The name has to match exactly, so that a longer label that contains the word isn't pressed
 * instead.
 */
const answerStore = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

/**
 * Waits for the first price card, since the panel can open before its prices are there. It needs a
 * channel to which the viewer isn't subscribed, or there is no such button.
 */
async function openPanel(channel: string): Promise<Page> {
  const page = await app.openAs('me', `/theatre/${channel}`);
  await page.getByTestId('support-subscribe').click();
  await page.getByTestId('subscription-card-1').waitFor();
  return page;
}

it('Support panel: subscribes once, after a cancel, a failure and two taps in one frame', async () => {
  const page = await openPanel('orla');
  const month = page.getByTestId('subscription-card-1');
  // Other tests add to the ledger too, so only the difference counts.
  const before = ledger().length;
  await month.click();
  await answerStore(page, 'Cancel');
  await month.click();
  await answerStore(page, 'Fail');
  await page.getByTestId('purchase-failure-modal-close').click();

  // The clicks happen in a single call inside the page, with no time between them for a new
  // render. Clicks by Playwright would come one after the other, and the panel could have locked
  // itself by then.
  await page.locator('[data-testid^="subscription-card-"]').evaluateAll((cards) => {
    for (const card of cards) (card as HTMLElement).click();
  });
  // The store books the purchase, and its first response is lost.
  await page.route('**/store/purchase', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await answerStore(page, 'Buy');
  await snackbar(page, 'Subscribed to Orla').waitFor();
  await page.getByTestId('support-panel').waitFor({ state: 'detached' });
  await page.getByTestId('support-subscribe').waitFor({ state: 'detached' });
  // A cancel, a failure, the double tap and the lost response together may add just one entry. A
  // repeated request that booked again would make it two.
  expect(ledger()).toHaveLength(before + 1);
});

it('Support panel: keeps website prices over a reload, and shows a subscription bought there on return', async () => {
  app.service.control('set-flags', { pemmaro_t2t3_subs: 'treatment' });
  const page = await openPanel('pax');
  await page.getByTestId('web-pricing-switch').click();
  await page.getByTestId('subscription-card-1-popout').waitFor();
  await page.reload();
  await page.getByTestId('support-subscribe').click();
  await page.getByTestId('subscription-card-1-popout').waitFor();

  // The wait starts before the click, since a page that opens at once would otherwise be missed.
  // It is awaited only after the click.
  const opened = page.context().waitForEvent('page');
  await page.getByTestId('subscription-card-1').click();
  const site = await opened;
  await site.getByRole('button', { name: /^Pay/ }).click();
  await site.getByRole('status').waitFor();
  await site.close();
  // The purchase happened on another page, so this one is left and entered again before it is
  // expected to show the subscription.
  await leaveAndReturn(page);
  await page.getByTestId('subscription-status').waitFor();
});

it('Support panel: upgrades in the store what the store bills, even if website prices are on', async () => {
  app.service.control('set-flags', { pemmaro_t2t3_subs: 'treatment' });
  // The tier '1000' is the one that the panel calls Tier 1, as the text at the end shows.
  app.service.control('subscription', { channel: 'pax', tier: '1000' });
  const page = await app.openAs('me', '/theatre/pax');
  // The website prices are turned on among the gifts and the panel then goes back to
  // subscriptions, where the upgrade still has to name the plan it replaces.
  await page.getByTestId('support-gift').click();
  await page.getByTestId('web-pricing-switch').click();
  await page.getByTestId('gift-bundle-5-popout').waitFor();
  await page.getByTestId('support-panel-mode-subscribe').click();
  await page.getByTestId('subscription-card-1').click();
  await page.getByText('in place of Tier 1').waitFor();
});

it('Support panel: sells no upgrade twice, although the new tier is known only after the panel has closed', async () => {
  app.service.control('set-flags', { pemmaro_t2t3_subs: 'treatment' });
  app.service.control('subscription', { channel: 'pax', tier: '1000' });
  const page = await app.openAs('me', '/channel/pax');
  async function openUpgrades() {
    await page.getByTestId('channel-profile-gift-button').click();
    await page.getByTestId('support-panel-mode-subscribe').click();
  }
  await openUpgrades();
  await page.getByTestId('subscription-card-1').click();
  await page.getByText('in place of Tier 1').waitFor();
  // Holds back the answer that would tell of the new tier, so that the panel closes while the old
  // one is still known. It has to be set before the purchase, which leads to that request.
  app.service.control('next-answer', { operation: 'GetSubscriptionPricing', delay: 1500 });
  await answerStore(page, 'Buy');
  await page.getByTestId('support-panel').waitFor({ state: 'detached' });
  await openUpgrades();
  // The reopened panel has to show Tier 2 as active. Offering it again would let the viewer pay
  // twice.
  await page.getByText('Tier 2 (Active)').waitFor();
});

it('Support panel: a profile below the theatre no longer offers what was bought there', async () => {
  // Earlier tests leave this viewer subscribed here, and the profile would then have no Subscribe
  // button.
  app.service.control('subscription', { channel: 'pax', tier: null });
  const page = await app.openAs('me', '/');
  await page.getByText('Browse', { exact: true }).first().click();
  await page.locator('[data-surface=Directory]').getByText('Chess', { exact: true }).click();
  await page.getByTestId('category-live-card-pax-broadcaster').click();
  // The locator is searched anew at each use, so it still finds the profile after the theatre has
  // opened over it.
  const profile = page.locator('[data-surface=VexoraRNChannelProfile]').last();
  await profile.getByText('Subscribe', { exact: true }).waitFor();
  await profile.getByTestId('channel-profile-live-hero').click();
  await page.getByTestId('support-subscribe').click();
  await page.getByTestId('subscription-card-1').click();
  await answerStore(page, 'Buy');
  // The theatre still lies above the profile, so this asks that the button exists, not that it can
  // be seen.
  await profile.getByText('Gift a Sub', { exact: true }).waitFor({ state: 'attached' });
});

it('Support panel: sells no second subscription on the website to a viewer whom the store bills', async () => {
  app.service.control('set-flags', { pemmaro_t2t3_subs: 'treatment' });
  app.service.control('subscription', { channel: 'pax', tier: '1000' });
  app.service.control('store', { eligibility: 'restricted' });
  const page = await app.openAs('me', '/theatre/pax');
  await page.getByTestId('upgrade-sub-button').click();
  await page.getByText('Change or cancel it in the store where you bought it.').waitFor();
  // Counted after the explanation has appeared, since an earlier count could be 0 just because
  // nothing had loaded.
  expect(await page.getByTestId(/^subscription-card-/).count()).toBe(0);
  // The restriction belongs to the service and would otherwise reach the next test.
  app.service.control('store', { eligibility: 'eligible' });
});

it('Support panel: offers Refresh when the store gives no prices, then gifts a bundle', async () => {
  app.service.control('store', { prices: 'fail' });
  const page = await app.openAs('me', '/theatre/sable');
  await page.getByTestId('support-gift').click();
  await page.getByTestId('support-panel-error-retry').waitFor();
  // Prices work again before Refresh is pressed. With `next`, the store's answer is given in
  // advance, so this test presses no Buy.
  app.service.control('store', { prices: 'ok', next: 'buy' });
  await page.getByTestId('support-panel-error-retry').click();
  await page.getByTestId('gift-bundle-5').waitFor();
  expect(await page.getByTestId('gift-bundle-grid-item').count()).toBe(7);
  await page.getByTestId('gift-bundle-5').click();
  await snackbar(page, 'Successfully gifted 5 subscriptions to the community').waitFor();
});
