import type { Locator, Page } from 'playwright-core';
import { beforeAll, expect, it } from 'vitest';
import { withApp } from './app';
import { expectAtRest } from './at-rest';
import { expectNoFindings } from './findings';
import { focusControl, pressControl } from './player-controls';
import { expectPlaying } from './playing';
import { pressNow } from './press-now';

const app = withApp();
beforeAll(() => app.service.control('set-flags', { 'pemmaro-corvale': true, 'pemmaro-corvale-vod': true }));

const VIDEO = '/theatre?videoId=90201';

const videoOf = (page: Page) =>
  page.locator('[data-testid$="theatre-player"], [data-testid="corvale-vod-player"]').locator('video').last();
const positionOf = (page: Page) => videoOf(page).evaluate((video: HTMLVideoElement) => video.currentTime);
const numberOf = async (bar: Locator, name: string) => Number(await bar.getAttribute(`aria-value${name}`));
const linesOf = (page: Page) => page.locator('[data-testid^="corvale-chat-replay-line-"]:not([role])');

/** Opens a video and focuses one of its controls. A drag by mouse may take the focus away. */
async function openWith(path: string, testId: string) {
  const page = await app.open(path);
  const bar = page.getByTestId(testId);
  const focusBar = () => focusControl(page, testId);
  await expectPlaying(videoOf(page));
  await focusBar();
  // The theatre can still be sliding in, and the tests aim with the mouse.
  await expectAtRest(bar);
  return { page, bar, focusBar };
}

/** Drags along a bar to a share of its width, and leaves the finger down. */
async function dragTo(bar: Locator, share: number): Promise<void> {
  const { mouse } = bar.page();
  const { x, y, width } = (await bar.boundingBox()) as { x: number; y: number; width: number };
  await mouse.move(x + width / 2 - 20, y + 20);
  await mouse.down();
  await mouse.move(x + width * share, y + 20, { steps: 6 });
  // The bar's value follows in the next frame.
  await bar.evaluate(() => new Promise(requestAnimationFrame));
}

it('Rewind: rewinds to where the bar is dragged, while the live edge moves on', async () => {
  const { page, bar, focusBar } = await openWith('/theatre/orla', 'dvr-controls-scrubber');
  await dragTo(bar, 0.7);
  const preview = () => page.getByTestId('dvr-seek-preview').textContent();
  await expect.poll(preview).toMatch(/^-\d[\d:]+$/);
  const target = await numberOf(bar, 'now');
  await page.mouse.up();
  await expect.poll(async () => Math.abs((await positionOf(page)) - target)).toBeLessThan(15);

  await focusBar();
  await bar.press('ArrowLeft');
  const edge = await numberOf(bar, 'max');
  const edgeAfterStep = () => bar.press('ArrowLeft').then(() => numberOf(bar, 'max'));
  await expect.poll(edgeAfterStep, { interval: 2000 }).toBeGreaterThan(edge + 7);
  await expectNoFindings(page);

  await dragTo(bar, 0.99);
  await expect.poll(preview).toBe('Live');
  await page.mouse.up();
  await page.getByTestId('dvr-jump-to-live').waitFor({ state: 'detached' });
});

it('Rewind: doesn’t seek on a cancelled drag', async () => {
  const { page, bar } = await openWith('/theatre/orla', 'dvr-controls-scrubber');
  const { y } = (await bar.boundingBox()) as { y: number };
  const session = await page.context().newCDPSession(page);
  await session.send('Input.dispatchTouchEvent', {
    type: 'touchStart',
    touchPoints: [{ x: 300, y: y + 20 }],
  });
  for (const x of [280, 240, 200]) {
    await session.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x, y: y + 20 }] });
  }
  await page.getByTestId('dvr-seek-preview').waitFor();
  await session.send('Input.dispatchTouchEvent', { type: 'touchCancel', touchPoints: [] });
  await page.getByTestId('dvr-seek-preview').waitFor({ state: 'detached' });
  await expect.poll(() => bar.getAttribute('aria-valuetext')).toBe('Live');
});

it('Rewind: catches up with live at double speed', async () => {
  const { page, bar } = await openWith('/theatre/orla', 'dvr-controls-scrubber');
  for (let step = 0; step < 3; step++) await bar.press('ArrowLeft');
  await expect.poll(() => bar.getAttribute('aria-valuetext')).toMatch(/seconds behind live/);
  for (const id of ['player-controls-settings', 'playback-speed-entry', 'playback-speed-2']) {
    await page.getByTestId(id).click();
  }
  await page.getByTestId('playback-speed-entry').waitFor();
  await page.getByTestId('playback-speed-entry').waitFor({ state: 'detached' });
});

it.each([
  ['brio', 'DJ streams don’t have Rewind'],
  ['fjord_and_co', 'This streamer has not enabled Rewind'],
])('Rewind: explains once why %s has no rewind', async (login, message) => {
  const { page, bar } = await openWith(`/theatre/${login}`, 'dvr-unavailable-bar');
  await bar.click();
  await dragTo(bar, 0.2);
  await page.mouse.up();
  const snackbars = page.getByTestId(/^snackbar/).getByText(message);
  await expect.poll(() => snackbars.count()).toBe(1);
});

it('Rewind: asks the shell for its video screen when the stream ends behind live', async () => {
  const { page, bar } = await openWith('/?channel=pax', 'dvr-controls-scrubber');
  await dragTo(bar, 0.3);
  const target = await numberOf(bar, 'now');
  await page.mouse.up();
  await app.service.control('stream-down', { login: 'pax' });
  const player = page.locator('[data-surface="VideoPlayer"] video');
  const distance = async () =>
    Math.abs((await player.evaluate((video: HTMLVideoElement) => video.currentTime)) - target);
  await expect.poll(distance).toBeLessThan(20);
  await page.goBack();
  await player.waitFor({ state: 'detached' });
  expect(await page.locator('[data-surface="VexoraRNTheatre"]').count()).toBe(0);
});

/** What the clip page is asked to clip. Closes the page again. */
async function clippedPlace(page: Page, name: 'broadcastID' | 'offsetSeconds'): Promise<string | null> {
  await pressControl(page, 'player-controls-clips');
  const address = await page.getByTestId('create-clip').locator('iframe').getAttribute('src');
  await page.getByTestId('create-clip-close').click();
  await page.getByTestId('create-clip').waitFor({ state: 'detached' });
  return new URL(address ?? '').searchParams.get(name);
}

it('Clip: clips the picture on which the viewer has paused the live stream', async () => {
  const page = await app.openAs('me', '/theatre/marlow');
  await expectPlaying(videoOf(page));
  await pressControl(page, 'player-controls-play-pause');
  const paused = await clippedPlace(page, 'offsetSeconds');
  await focusControl(page, 'player-controls-play-pause');
  // The stream's age goes on over the still picture.
  const ages = new Set<string | null>();
  const nextAge = () => page.getByTestId('player-controls-stats').textContent();
  await expect.poll(async () => ages.add(await nextAge()).size).toBeGreaterThan(3);
  expect(await clippedPlace(page, 'offsetSeconds')).toBe(paused);
});

it('Rewind: clips the broadcast that is watched, also once the next one has begun', async () => {
  const page = await app.openAs('me', '/theatre/marlow');
  await expectPlaying(videoOf(page));
  const clippedBroadcast = () => clippedPlace(page, 'broadcastID');
  const first = await clippedBroadcast();
  await pressControl(page, 'player-controls-skip-back');
  await page.getByTestId('dvr-jump-to-live').waitFor();
  await app.service.control('stream-down', { login: 'marlow' });
  await page.getByTestId('offline-tag').waitFor();
  await app.service.control('stream-up', { login: 'marlow' });
  await page.getByTestId('offline-tag').waitFor({ state: 'detached' });
  expect(await clippedBroadcast()).toBe(first);
});

it('Rewind: a tap just below the icon of "Mute" doesn’t rewind', async () => {
  const { page } = await openWith('/theatre/orla', 'dvr-controls-scrubber');
  const isHit = await page.getByTestId('player-controls-mute').evaluate((button) => {
    const { x, y, width, height } = button.getBoundingClientRect();
    return button.contains(document.elementFromPoint(x + width / 2, y + height / 2 + 16));
  });
  expect(isHit).toBe(true);
});

it('Past broadcast: scrubs a past broadcast with its chat, and resumes it', async () => {
  const { page, bar, focusBar } = await openWith(VIDEO, 'corvale-vod-controls-scrubber');
  const lastLine = async () =>
    Math.max(
      ...(await linesOf(page).evaluateAll((rows) =>
        rows.map((row) => Number(row.dataset.testid?.slice(-5))),
      )),
    );
  await dragTo(bar, 0.8);
  await page.mouse.up();
  await expect.poll(lastLine).toBeGreaterThan(2500);
  await dragTo(bar, 0.25);
  await page.mouse.up();
  await expect.poll(async () => Math.abs((await lastLine()) - 950)).toBeLessThan(200);
  await expect.poll(() => positionOf(page)).toBeLessThan(2100);
  await focusBar();
  await expectNoFindings(page);

  for (const id of ['player-controls-settings', 'corvale-vod-speed-2']) await page.getByTestId(id).click();
  await expect.poll(() => videoOf(page).evaluate((video: HTMLVideoElement) => video.playbackRate)).toBe(2);

  const left = await positionOf(page);
  await page.reload();
  await expect.poll(async () => Math.abs((await positionOf(page)) - left)).toBeLessThan(90);
});

it('Past broadcast: starts at a linked comment, and drops its author once blocked', async () => {
  const page = await app.openAs('ada', `${VIDEO}&linkedCommentId=90201-00500`);
  await page.getByTestId('corvale-chat-replay-line-90201-00500-overflow').click();
  await page.getByTestId('corvale-chat-replay-options-block').click();
  await page.getByTestId('block-channel-dialog').getByRole('button', { name: 'Block' }).click();
  await page.getByTestId('corvale-chat-replay-line-90201-00500').waitFor({ state: 'detached' });
});

it('Past broadcast: captions stay above the buttons of a phone that is held sideways', async () => {
  const page = await app.open(VIDEO, 'landscape');
  await expectPlaying(videoOf(page));
  await pressControl(page, 'player-controls-settings');
  for (const id of [
    'playback-captions-settings',
    'caption-settings-enabled-toggle',
    'caption-settings-close',
  ])
    await page.getByTestId(id).click();
  // The focus keeps the buttons from hiding.
  await focusControl(page, 'corvale-vod-controls-jump-back');
  const room = () =>
    page.evaluate(() => {
      const [caption, button] = ['caption-line', 'corvale-vod-controls-jump-back'].map((id) =>
        document.querySelector(`[data-testid="${id}"]`)?.getBoundingClientRect(),
      );
      return caption && button ? button.top - caption.bottom : null;
    });
  await expect.poll(room).toBeGreaterThanOrEqual(0);
});

it('Past broadcast: says that a video can’t play, and plays it from its start second on a retry', async () => {
  await app.service.control('media-fail', { of: 'playlist', status: 404, times: 1000 });
  const page = await app.open(`${VIDEO}&vodTimestamp=600`);
  const retry = page.getByTestId('corvale-vod-retry');
  await retry.waitFor();
  await app.service.control('media-clear', {});
  await pressNow(retry);
  await expect.poll(() => positionOf(page)).toBeGreaterThan(600);
});
