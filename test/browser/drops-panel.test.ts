import type { Page } from 'playwright-core';
import { it } from 'vitest';
import { withApp } from './app';
import { pressControl } from './player-controls';
import { responseTo } from './responses';

const app = withApp();

const tap = (page: Page, testID: string) => page.getByTestId(testID).click();

async function openPanel(page: Page): Promise<void> {
  await pressControl(page, 'player-controls-more');
  await tap(page, 'theatre-more-drops');
}

it('Drops panel: keeps a swapped evolution lane through a reload, and claims a tier in the panel', async () => {
  app.service.control('drops', { channel: 'orla', campaigns: ['watch', 'evolution'] });
  app.service.control('drops-watch', { channel: 'orla', minutes: 15, campaign: 'watch' });
  const page = await app.openAs('me', '/theatre/orla');
  const equipped = page.getByTestId('evolution-drop-card-equipped');
  await openPanel(page);
  // The card shows a choice before the service has answered.
  const choose = (lane: string) =>
    Promise.all([
      responseTo(page, 'SetProgressionTrackSelection'),
      tap(page, `evolution-drop-card-lane-${lane}`),
    ]);
  await choose('mosskit');
  await tap(page, 'evolution-drop-card-swap');
  await choose('tidekit');
  await equipped.getByText('Tidekit').waitFor();
  await tap(page, 'drops-tier-harbour-cape-group-action');
  await page.getByTestId('drops-claimed-harbour-cape').waitFor();

  await page.reload();
  await openPanel(page);
  await equipped.getByText('Tidekit').waitFor();
});

it('Drops panel: returns to the panel when its support sheet closes without a purchase', async () => {
  app.service.control('drops', { channel: 'orla', campaigns: ['sub'] });
  const page = await app.openAs('me', '/theatre/orla');
  await openPanel(page);
  const action = page.getByTestId('drops-tier-marsh-patron-group-action');
  await action.click();
  await page.getByTestId('support-sheet').waitFor();
  await action.waitFor({ state: 'hidden' });
  await page.keyboard.press('Escape');
  await action.waitFor();
});
