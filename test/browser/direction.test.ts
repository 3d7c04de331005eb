import { expect, it } from 'vitest';
import { withApp } from './app';
import { openPage } from './browser';

const app = withApp();

it('mirrors the layout in a right-to-left language', async () => {
  const page = await openPage(app.browser, 'landscape', 1, 'ar-EG');
  await page.goto(`${app.service.origin}/theatre/orla`);
  await expect.poll(async () => (await page.getByTestId('composer').boundingBox())?.x).toBe(0);
});
