import { expect, it } from 'vitest';
import { withApp } from './app';

const app = withApp();

it('mirrors the layout in a right-to-left language', async () => {
  const page = await app.browser.newPage({ locale: 'ar-EG', viewport: { width: 844, height: 390 } });
  await page.goto(`${app.service.origin}/theatre/orla`);
  const composer = page.getByTestId('composer');
  await composer.waitFor();
  expect((await composer.boundingBox())?.x).toBe(0);
});
