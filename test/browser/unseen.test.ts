/*
 * Checks that a theatre whose sound plays on out of sight asks for no display ad, and that ads
 * count again once the viewer is back. One page is opened for each entry of ABSENCES, and all of
 * them go through the same steps side by side against one service. The ad records are therefore
 * sums over all the pages: none while they are away, and one impression per page after the return.
 * Each page must also have tracked why it declined the earlier ads.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { withApp } from './app';
import { expectPlaying } from './playing';

const app = withApp();

const THEATRE_VIDEO = '[data-surface="VexoraRNTheatre"] video';

const count = (name: string) => {
  const records = app.service.control('records', { kind: 'ad' }) as { name: string }[];
  return records.filter((record) => record.name === name).length;
};

/** Opens orla's stream on a phone where it plays on as sound, not in a window of its own. */
async function listen(): Promise<Page> {
  const page = await app.openAs('me', '/appeals');
  // Storage belongs to an origin, so a page of the app has to be open before the setting can be
  // written. The `goto` that follows loads the app anew with the setting in place.
  await page.evaluate(() => localStorage.setItem('host-settings/pip_auto_popout', 'false'));
  await page.goto(`${app.service.origin}/?channel=orla`);
  await expectPlaying(page.locator(THEATRE_VIDEO));
  return page;
}

const setAway = (page: Page, isAway: boolean) =>
  page.evaluate((isAway) => window.vexoraHost.setDevice({ isAway }), isAway);

/** Taps the name of whoever has said "hello there", and then a button of their card. */
async function openFromCard(page: Page, button: string): Promise<void> {
  const line = page.getByTestId('chat-message').filter({ hasText: 'hello there' });
  await line.getByTestId('chat-message-name').click();
  await page.getByTestId(`chat-viewer-card-${button}`).click();
}

/** How a theatre gets out of sight while its sound plays on, and how the viewer returns. */
const ABSENCES = [
  {
    name: 'the phone is locked',
    leave: (page: Page) => setAway(page, true),
    comeBack: (page: Page) => setAway(page, false),
  },
  {
    name: 'a profile lies over the theatre',
    // Waits for the screen on top before it returns, so that no ad starts while the theatre can
    // still be seen.
    async leave(page: Page) {
      await openFromCard(page, 'profile');
      await page.getByTestId('channel-profile-screen').waitFor();
    },
    comeBack: (page: Page) => page.locator('.shell-profile-back').click(),
  },
  {
    name: 'a page fills the screen',
    async leave(page: Page) {
      await openFromCard(page, 'report');
      await page.getByTestId('report-wizard-close').waitFor();
    },
    comeBack: (page: Page) => page.getByTestId('report-wizard-close').click(),
  },
];

it('a theatre that nobody sees asks for no display ad, and the next one after the return counts', async () => {
  const viewers = await Promise.all(ABSENCES.map(async (absence) => ({ ...absence, page: await listen() })));
  const inEach = <T>(act: (viewer: (typeof viewers)[number]) => Promise<T>) => Promise.all(viewers.map(act));
  // The line is said once for all pages, so each of them must be reading the chat by then. Two of
  // the absences begin with a tap on its author.
  await expect.poll(() => app.service.control('chat-readers', { channel: 'orla' })).toBe(viewers.length);
  app.service.control('chat-say', { channel: 'orla', login: 'mira', text: 'hello there' });
  await inEach(({ page, leave }) => leave(page));

  app.service.control('display-ad', { channel: 'orla', seconds: 8, count: 2 });
  // Until each player has passed the ads.
  await inEach(({ page }) =>
    page.evaluate(async (selector) => {
      const video = document.querySelector<HTMLVideoElement>(selector);
      // Measured in playback, not in real time, so a stalled video only makes the wait longer. A
      // player at 5 s is awaited until 17 s, which is past an ad of 8 s.
      const until = (video?.currentTime ?? 0) + 12;
      while (video && video.currentTime < until) await new Promise((resolve) => setTimeout(resolve, 100));
    }, THEATRE_VIDEO),
  );
  expect([count('request /ads'), count('impression')]).toEqual([0, 0]);

  await inEach(({ page, comeBack }) => comeBack(page));
  // Long enough that the ad is still running when the slowest page has come back.
  app.service.control('display-ad', { channel: 'orla', seconds: 600 });
  await expect.poll(() => count('impression')).toBe(viewers.length);
  const declined = await inEach(async ({ name, page }) => [
    name,
    await app.tracked(page, 'ad_opportunity_declined'),
  ]);
  expect(declined).toEqual(ABSENCES.map(({ name }) => [name, expect.stringContaining('unseen')]));
});
