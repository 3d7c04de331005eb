import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { leaveAndReturn } from './away';
import { snackbar } from './snackbar';

const app = withApp();

const tap = (page: Page, testID: string) => page.getByTestId(testID).click();
const answerStore = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const ledger = () => (app.service.control('ledger') as { title: string }[]).map(({ title }) => title);

it('starts a Nimbo trial from the custom colour, which is then unlocked', async () => {
  app.service.control('set-flags', { 'pemmaro-nimbo-custom-color-upsell': true });
  app.service.control('nimbo', { offer: 'trial' });
  const page = await app.openAs('me', '/?channel=orla');
  async function openIdentity() {
    await tap(page, 'chat-settings-button');
    await tap(page, 'chat-settings-identity');
    await page.getByText('Custom Color').waitFor();
  }
  await openIdentity();
  await page.getByText('Unlock with Nimbo').click();
  await page.getByText('Free for 7 days, then $12.99/month').waitFor();
  await tap(page, 'nimbo-tray-purchase');
  await answerStore(page, 'Buy');
  await page.getByText('Successfully subscribed to Nimbo').first().waitFor();
  await page.getByTestId('nimbo-tray').waitFor({ state: 'detached' });
  expect(ledger()).toContain('Nimbo, free for 7 days');
  await openIdentity();
  await page.getByText('Unlock with Nimbo').waitFor({ state: 'detached' });
});

it('sells Nimbo once to a viewer who returns to the app before and after paying on the website', async () => {
  app.service.control('nimbo', { member: false });
  const page = await app.openAs('me');
  await page.getByText('Following', { exact: true }).first().click();
  await tap(page, 'following-nimbo-upsell');
  const opened = page.context().waitForEvent('page');
  await tap(page, 'nimbo-tray-external-checkout');
  const site = await opened;
  const pay = site.getByRole('button', { name: /^Pay/ });
  await pay.waitFor();
  await leaveAndReturn(page);
  await page.getByTestId('nimbo-tray-purchase').waitFor();
  await pay.click();
  await site.getByRole('status').waitFor();
  await site.close();
  app.service.control('next-answer', { operation: 'NimboSubscriptionProduct', error: 'service error' });
  await leaveAndReturn(page);
  await page.getByTestId('nimbo-tray-member').waitFor();
});

it('keeps the single-gift sheet through a blocked and a cancelled purchase, and waits on a pending one', async () => {
  const page = await app.openAs('me', '/?channel=orla');
  const name = page.getByTestId('chat-message-name').filter({ hasText: 'Agnes' });
  await expect.poll(() => app.service.control('chat-readers', { channel: 'orla' })).toBe(1);
  app.service.control('chat-say', { channel: 'orla', login: 'agnes', text: 'hello' });
  await name.click();
  await tap(page, 'chat-viewer-card-gift-sub');
  await page.getByText('Gift a Sub to Agnes').waitFor();
  await tap(page, 'single-gift-purchase');
  await answerStore(page, 'Blocked');
  await page.getByTestId('purchase-failure-modal').getByText('Gift Unavailable').waitFor();
  await tap(page, 'purchase-failure-modal-close');
  for (const answer of ['Cancel', 'Pending']) {
    await tap(page, 'single-gift-purchase');
    await answerStore(page, answer);
  }
  await page.getByTestId('single-gift-pending').waitFor();

  await tap(page, 'recipient-gift-sheet-close');
  await page.getByTestId('recipient-gift-sheet').waitFor({ state: 'detached' });
  await name.click();
  await tap(page, 'chat-viewer-card-gift-sub');
  await page.getByTestId('single-gift-pending').waitFor();
  app.service.control('settle-pending', {});
  await snackbar(page, 'Successfully gifted a subscription to Agnes').waitFor();
  await page.getByTestId('recipient-gift-sheet').waitFor({ state: 'detached' });
});
