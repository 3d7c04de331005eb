/*
 * Walks through the sheets and overlays around a channel's video in a real browser: the viewer
 * list, the co-streamers, clipping, the paid-promotion tag and the end of a free preview. Tests
 * act on the page by test id or visible text, and change what the service answers through
 * app.service.control. Order matters throughout: a failure or listener is set up before the press
 * that triggers it, and a bare count is read only after something else has shown that the page is
 * ready.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { uploadAnalytics } from './analytics';
import { withApp } from './app';
import { expectNoFindings } from './findings';
import { pressControl } from './player-controls';
import { expectPlaying } from './playing';
import { failUntilRetried } from './responses';

const app = withApp();

/**
 * A locator is resolved anew at each use, so it still finds the video after a reload.
 */
const videoOf = (page: Page) => page.getByTestId('theatre-player').locator('video');

async function openTheatre(login: string, size: 'portrait' | 'landscape' = 'portrait'): Promise<Page> {
  const page = await app.open(`/theatre/${login}`, size);
  return page;
}

/**
 * What opens depends on the channel: the community list for orla, the co-streamers for kestrel.
 */
const pressCount = (page: Page) =>
  page.getByTestId('channel-metadata').getByTestId('viewer-stats-viewers').click();

it('Community: retries, keeps a folded role folded, pages through the viewers and opens a viewer card', async () => {
  const page = await openTheatre('orla');
  // Set before the sheet opens, so that the first load already fails and offers the retry button.
  failUntilRetried(app, 'CommunityTab');
  await pressCount(page);
  await page.getByTestId('community-chatters-error-retry').click();
  await page.getByTestId('chatter-row-orla').waitFor();
  await expectNoFindings(page);
  await page.getByTestId('chatter-section-broadcaster').click();
  await page.getByTestId('chatter-row-orla').waitFor({ state: 'detached' });

  // The new document starts without the old one's memory, so the fold has to come from something
  // that was kept.
  await page.reload();
  await pressCount(page);
  // Another viewer's row shows that the list has loaded. Without this wait, the count below would
  // be 0 on an empty list, too.
  await page.getByTestId('chatter-row-wren_at_vexora').waitFor();
  expect(await page.getByTestId('chatter-row-orla').count()).toBe(0);

  const last = page.getByTestId('chatter-row-mellow_thistle');
  // Scrolls again at each poll, because scrollHeight grows as further viewers are added and one
  // jump may reach only the end of the first page.
  const scrollToLast = async () => {
    await page
      .getByTestId('community-chatters')
      .evaluate(({ firstElementChild: list }) => list?.scrollTo(0, list.scrollHeight));
    return last.isVisible();
  };
  await expect.poll(scrollToLast).toBe(true);
  await last.click();
  await page.getByTestId('community-chatters').waitFor({ state: 'detached' });
  await page.getByRole('dialog').getByText('mellow_thistle').first().waitFor();
});

it('the organiser’s viewer count opens Co-Stream without who has left, and a row opens its channel', async () => {
  const page = await openTheatre('kestrel');
  await pressCount(page);
  await page.getByText('+4 Co-Streamers').waitFor();
  await page.keyboard.press('Escape');
  await page.getByTestId('costreamers-sheet').waitFor({ state: 'detached' });
  // Changed while the sheet is closed, so the next opening has to show one co-streamer fewer: +4
  // becomes +3.
  await app.service.control('stream-down', { login: 'fjord_and_co' });
  await pressCount(page);
  await page.getByText('+3 Co-Streamers').waitFor();
  await page.getByTestId('costreamer-row-aoi_works').click();
  await page.waitForURL(/aoi_works/);
  await page.getByTestId('costreamers-sheet').waitFor({ state: 'detached' });
});

it('Clip: says "Follow to clip" until the viewer follows, then opens the clip page', async () => {
  const page = await openTheatre('lumi');
  await page.waitForFunction('globalThis.vexoraHost');
  // Signing in loads the page again. The load event is awaited from before the call, or it could
  // pass unnoticed.
  await Promise.all([page.waitForEvent('load'), page.evaluate("vexoraHost.signIn('me')")]);
  const opacity = () =>
    page.getByTestId('theatre-clip-button').evaluate((button) => getComputedStyle(button).opacity);
  // The button toggles, so the video has to be playing for the press to pause it.
  await expectPlaying(videoOf(page));
  await pressControl(page, 'player-controls-play-pause');
  await expect.poll(opacity).toBe('0.5');
  await pressControl(page, 'player-controls-clips');
  await page.getByText('Follow to clip').first().waitFor();

  // Without the exact match, "Follow to clip" would fit as well.
  await page.getByTestId('channel-metadata').getByText('Follow', { exact: true }).click();
  await expect.poll(opacity).toBe('1');
  // Listening starts before the press, which sends the request. The pattern wants a broadcast ID
  // that isn't empty and an offset in whole seconds.
  const request = page.waitForRequest(
    /\/wv\/clips\/creation\?broadcasterLogin=lumi&broadcastID=.+&offsetSeconds=\d+/,
  );
  await pressControl(page, 'player-controls-clips');
  await request;
  await page.getByTestId('create-clip-close').click();
  await page.getByTestId('create-clip').waitFor({ state: 'detached' });
});

it('in landscape the band and the paid-promotion tag come and go with the controls, and the tag reports', async () => {
  const page = await openTheatre('hex_and_honey', 'landscape');
  await expectPlaying(videoOf(page));
  await pressControl(page, 'player-controls-branded-content-disclosure');
  const closeButton = page.getByTestId('paid-promotion-sheet-close');
  await closeButton.click();
  // The closing sheet would take the tap.
  await closeButton.waitFor({ state: 'detached' });
  // The tap below has to bring the controls back, so they must have gone first.
  await page.getByTestId('theatre-fullbleed-metadata-band').waitFor({ state: 'detached' });
  await page.touchscreen.tap(330, 70);
  await page.getByTestId('theatre-fullbleed-metadata-band').getByText('HexAndHoney').waitFor();
  for (const name of ['branded_content_disclosure_click', 'branded_content_disclosure_render']) {
    const records = () => app.service.control('records', { kind: 'analytics', name });
    // Each poll uploads what the page has gathered so far before it reads the service's records,
    // so an event that is logged late is still found.
    await expect.poll(() => uploadAnalytics(page).then(records)).not.toHaveLength(0);
  }
});

it('a preview that the service cuts short stops in the open theatre', async () => {
  // Ten minutes outlast the test, so only the second call can end this preview.
  await app.service.control('end-preview', { channel: 'quill_club', seconds: 600 });
  const page = await openTheatre('quill_club');
  await expectPlaying(videoOf(page));
  await app.service.control('end-preview', { channel: 'quill_club' });
  await page.getByTestId('sub-only-expired-overlay').waitFor();
  await page.getByTestId('playback-notice').waitFor({ state: 'detached' });
});

it('a free preview plays under its notice, then stops under the overlay', async () => {
  app.service.control('end-preview', { channel: 'quill_club', seconds: 600 });
  const page = await openTheatre('quill_club');
  await expectPlaying(videoOf(page));
  await page.getByTestId('sub-only-info-dismiss').click();
  await page.getByTestId('sub-only-info-sheet').waitFor({ state: 'detached' });

  // Short enough for the preview to run out while the reloaded page is open.
  app.service.control('end-preview', { channel: 'quill_club', seconds: 10 });
  await page.reload();
  await page.getByTestId('sub-only-expired-overlay').waitFor();
  // Also true when the page has no video element at all, since every() holds for an empty list.
  const isSilent = () =>
    videoOf(page).evaluateAll((videos: HTMLVideoElement[]) => videos.every(({ paused }) => paused));
  await expect.poll(isSilent).toBe(true);

  // By now the preview is over before the page loads, so the overlay has to come without a notice
  // before it.
  await page.reload();
  await page.getByTestId('sub-only-expired-overlay').waitFor();
  expect(await page.getByTestId('playback-notice').count()).toBe(0);
});
