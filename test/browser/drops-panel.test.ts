import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';

const app = withApp();

const tap = (page: Page, testID: string) => page.getByTestId(testID).click();

async function openPanel(page: Page): Promise<void> {
  const more = page.getByTestId('player-controls-more');
  const press = async () => {
    if (!(await more.isVisible())) await page.touchscreen.tap(330, 70);
    await more.click({ timeout: 1500 });
    return true;
  };
  await expect.poll(press, { timeout: 20_000 }).toBe(true);
  await tap(page, 'theatre-more-drops');
}

it('keeps a swapped evolution lane through a reload, and claims a tier in the panel', async () => {
  app.service.control('drops', { channel: 'orla', campaigns: ['watch', 'evolution'] });
  app.service.control('drops-watch', { channel: 'orla', minutes: 15, campaign: 'watch' });
  const page = await app.openAs('me', '/theatre/orla');
  const equipped = page.getByTestId('evolution-drop-card-equipped');
  await openPanel(page);
  await tap(page, 'evolution-drop-card-lane-mosskit');
  await tap(page, 'evolution-drop-card-swap');
  await tap(page, 'evolution-drop-card-lane-tidekit');
  await equipped.getByText('Tidekit').waitFor();
  await tap(page, 'drops-tier-harbour-cape-group-action');
  await page.getByTestId('drops-claimed-harbour-cape').waitFor();

  await page.reload();
  await openPanel(page);
  await equipped.getByText('Tidekit').waitFor();
});
