/*
 * Drives the drops panel of a channel's theatre in a real browser. A test tells the service which
 * campaigns run and, where a claim is due, how many minutes were watched, and then opens a page
 * and reaches the panel through the player's controls. The results are read from the page: after a
 * lane swap and a reload, a claim that comes too late, or a support sheet closed with Escape.
 */
import type { Page } from 'playwright-core';
import { it } from 'vitest';
import { withApp } from './app';
import { pressControl } from './player-controls';
import { responseTo } from './responses';
import { snackbar } from './snackbar';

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

  // Both lane choices have had their response by now, so the reload can't overtake a save, and the
  // equipped lane has to come from a fresh load.
  await page.reload();
  await openPanel(page);
  await equipped.getByText('Tidekit').waitFor();
});

it('Drops panel: says that the campaign has ended when a reward is claimed too late', async () => {
  app.service.control('drops', { channel: 'orla', campaigns: ['watch'] });
  app.service.control('drops-watch', { channel: 'orla', user: 'ada', minutes: 15, campaign: 'watch' });
  const page = await app.openAs('ada', '/theatre/orla');
  await openPanel(page);
  const claim = page.getByTestId('drops-tier-harbour-cape-group-action');
  // The button has to be on screen before the campaigns are emptied below; a panel that loaded
  // afterwards would have no tier to claim.
  await claim.waitFor();
  app.service.control('drops', { channel: 'orla', campaigns: [] });
  await claim.click();
  await snackbar(page, 'This campaign has ended').waitFor();
  await claim.waitFor({ state: 'detached' });
});

it('Drops panel: returns to the panel when its support sheet closes without a purchase', async () => {
  app.service.control('drops', { channel: 'orla', campaigns: ['sub'] });
  const page = await app.openAs('me', '/theatre/orla');
  await openPanel(page);
  const action = page.getByTestId('drops-tier-marsh-patron-group-action');
  await action.click();
  await page.getByTestId('support-sheet').waitFor();
  // Seeing the action hidden first makes the last wait prove a return to the panel, not that it
  // never left.
  await action.waitFor({ state: 'hidden' });
  await page.keyboard.press('Escape');
  await action.waitFor();
});
