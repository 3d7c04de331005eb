/*
 * Starts ad breaks through the service's controls while a viewer watches, and compares what the
 * app shows with the ad events that the service has recorded. `watchBreak` brings most tests to a
 * running break; `adRecords` counts the events by name. The tests of the file share one service,
 * so a count can include events of an earlier test. Breaks of 600 seconds are there to last:
 * whatever ends them is the test's own doing.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import type { ServiceRecord } from '../../service/records';
import { uploadAnalytics } from './analytics';
import { withApp } from './app';
import { SIZES } from './browser';
import { pressControl, pressInMiniPlayer, showChatOverlay, waitForHiddenControls } from './player-controls';
import { expectPlaying } from './playing';

const app = withApp();

const records = (kind: string, name?: string) =>
  app.service.control('records', { kind, name }) as ServiceRecord[];
const adRecords = (name: string) => records('ad', name).length;
const tap = (page: Page, name: string) => page.getByTestId(`theatre-ad-${name}`).click();

async function watchBreak(login: string, options: object) {
  const page = await app.openAs('me', `/?channel=${login}`);
  // The player has to be there before the break is started below.
  await page.getByTestId('player-controls-tap-layer').waitFor();
  app.service.control('ad-break', { login, ...options });
  await page.getByTestId('theatre-ad-overlay').waitFor();
  return page;
}

it('Ad break: counts each ad once through a rotation, and keeps the transparency sheet on its ad', async () => {
  // Two ads share the 30 seconds, so the sheet opened on the first is still open when the second
  // begins.
  const page = await watchBreak('orla', { seconds: 30, ads: 2 });
  await tap(page, 'dsa-chip');
  const sheet = page.getByTestId('theatre-ad-dsa-sheet');
  const content = sheet.frameLocator('iframe');
  await page.getByText(/Ad 2 of 2/).waitFor();
  // Read only after "Ad 2 of 2" shows: the open sheet must still name the sponsor it was opened
  // for.
  await content.getByText('Paid for by: Lumo Tea Company').waitFor();
  await sheet.getByRole('button', { name: 'Close' }).click();
  await sheet.waitFor({ state: 'detached' });
  // Turns the page while the second ad is on; an ad that started anew because of it would raise
  // the counts below.
  await page.setViewportSize(SIZES.landscape);

  await expect.poll(() => adRecords('video_ad_pod_complete')).toBe(1);
  await page.getByTestId('player-controls-tap-layer').waitFor();
  // Two ads give 2 of each event, except for the quartiles: 4 for each ad, so 2 × 4 = 8.
  await expect
    .poll(() =>
      ['start', 'video_ad_impression', 'creative-view', 'video_ad_quartile_complete', 'complete'].map(
        adRecords,
      ),
    )
    .toEqual([2, 2, 2, 8, 2]);
});

it('Ad break: reports a failed transparency page and a pause, and no end when the viewer leaves', async () => {
  // The rotation test above may have left its own `complete` events, so the end of this test
  // compares with this count, not with zero.
  const before = adRecords('complete');
  const page = await watchBreak('marlow', { seconds: 600 });
  app.service.control('portal-fault', { path: '/wv/ads', status: 503 });
  // The sheet closes by itself, too soon for a test that looks for it now and then.
  await Promise.all([page.waitForResponse(/\/wv\/ads/), tap(page, 'dsa-chip')]);
  await page.getByTestId('theatre-ad-dsa-sheet').waitFor({ state: 'detached' });

  // The same control pauses and, pressed again, resumes. Each event is awaited before the next
  // press, so the two can't run together.
  await pressControl(page, 'player-controls-play-pause');
  await expect.poll(() => adRecords('pause')).toBe(1);
  await pressControl(page, 'player-controls-play-pause');
  await expect.poll(() => adRecords('resume')).toBe(1);
  // Going back leaves the video in the mini player; closing that is what ends the watching.
  await pressControl(page, 'player-controls-back');
  await pressInMiniPlayer(page, 'close');
  await expect.poll(() => page.evaluate(() => window.vexoraHost.adSignals.at(-1)?.[1])).toBe('finish');
  await expect
    .poll(() => uploadAnalytics(page).then(() => records('analytics', 'ad_dsa_error').length))
    .toBe(1);
  // Checked once, after the `finish` signal and the analytics have come: an absent event proves
  // something only when the ad is over.
  expect(adRecords('complete')).toBe(before);
});

it('Ad break: chat over the video makes way for the ad’s controls, and keeps the button to write', async () => {
  const page = await app.openAs('me', '/theatre/kestrel', 'landscape');
  await showChatOverlay(page);
  await page.setViewportSize(SIZES.tablet);
  // The controls are hidden before the break starts, so the ad's own have to appear over the chat.
  await waitForHiddenControls(page);
  app.service.control('ad-break', { login: 'kestrel', seconds: 600 });
  await page.getByTestId('theatre-ad-overlay').waitFor();
  await pressControl(page, 'theatre-ad-mute');
  await page.getByTestId('one-chat-send').click();
  await page.getByTestId('chat-rules-accept').waitFor();
});

it('Ad break: ends for a viewer who subscribes during it', async () => {
  const page = await watchBreak('pax', { seconds: 600 });
  app.service.control('subscription', { channel: 'pax' });
  await page.getByTestId('theatre-ad-overlay').waitFor({ state: 'detached' });
  await expectPlaying(page.locator('video').first());
});

it('Ad break: promises no return once the broadcast has ended in it', async () => {
  const page = await watchBreak('orla', { seconds: 600 });
  const banner = page.getByText('Orla is back after this ad break');
  // The banner must have been there first, or its absence at the end would mean nothing.
  await banner.waitFor();
  app.service.control('stream-down', { login: 'orla' });
  await page.getByText('The broadcast you were watching has ended.').waitFor();
  expect(await banner.count()).toBe(0);
});
