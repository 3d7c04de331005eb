import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { logIn } from './portal-tab';
import { withSpecimens } from './specimens';

const specimens = withSpecimens();

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

const shows = (page: Page, name: string, text: string) =>
  page.locator(`[data-value="${name}"]`).filter({ hasText: text }).waitFor();

it('Commerce scene: refuses a purchase in a tab, and loads the payment script after a failure', async () => {
  const page = await specimens.open('scene=commerce');
  await press(page, 'Buy a sub');
  await shows(page, 'Buy a sub', 'IAP not available on web');

  const fault = { path: '/wv/scripts/card-payments.js', status: 503 };
  await page.request.post(new URL('/control/portal-fault', page.url()).href, { data: fault });
  await press(page, 'Load the script');
  await shows(page, 'payment script', '"recurlyLoadFailed": true');
  await press(page, 'Load the script');
  await shows(page, 'payment script', '4-stand-in');
  expect(await page.locator('#recurly-script').count()).toBe(1);
});

it('SubscribeButton leads through the login to the modal, the support panel and the checkout', async () => {
  const page = await specimens.open('scene=commerce');
  const section = page.getByRole('region', { name: 'SubscribeButton', exact: true });
  const gift = section.getByRole('button', { name: 'Gift a Sub' });
  await gift.click();
  await logIn(page, 'me', 'me-password');
  await gift.click();
  await page.getByRole('dialog', { name: 'Gift a sub to Orla' }).waitFor();
  await press(page, 'Close modal');
  await page.getByText('The right column is open').click();
  await gift.click();
  await section.getByRole('button', { name: 'Tier 1' }).click();
  await page.getByRole('heading', { name: 'Checkout', level: 1 }).waitFor();
});
