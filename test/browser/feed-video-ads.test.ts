/*
 * Drives a video ad in the feed and in Clips through a real browser, and checks both what the
 * viewer sees and what gets reported. Each test first tells the service which ad to hand out, then
 * opens the app, so the answer is in place before the app asks for it. Playback is read from the
 * video element itself, signals from the page's host object, and reports from the records that the
 * service keeps. Scrolling goes through real wheel events, which is why most checks after a scroll
 * poll.
 */
import type { Page } from 'playwright-core';
import { beforeEach, expect, it } from 'vitest';
import { uploadAnalytics } from './analytics';
import { withApp } from './app';
import { tabsOf } from './contexts';
import { expectPlaying } from './playing';

const app = withApp();

beforeEach(() => app.service.control('ads', { on: true }));

/**
 * Takes the kinds of ad in the order in which they are to be handed out. Call it before the page
 * opens.
 */
const answerWith = (...next: string[]) => app.service.control('feed-ads', { next });
const videoOf = (page: Page) => page.getByTestId('feed-ad-video-view').locator('video').first();
const isPaused = (page: Page) => videoOf(page).evaluate((video: HTMLVideoElement) => video.paused);
/**
 * Each entry of adSignals is a tuple, and its second item is the signal's name. The order of
 * arrival is kept, which the check on the steps depends on.
 */
const signalsOf = (page: Page) =>
  page.evaluate(() => window.vexoraHost.adSignals.map(([, signal]) => signal));

async function records(kind: string, name?: string) {
  return (await app.service.control('records', { kind, name })) as { name: string; details: object }[];
}

/** Waits until the video ad has loaded. The app drops one that the viewer reaches before that. */
const expectLoaded = (page: Page) =>
  expect.poll(() => videoOf(page).evaluate((video: HTMLVideoElement) => video.readyState)).toBeGreaterThan(0);

/**
 * The function runs in the page and can't see variables of the test, so the speed is handed over
 * as an argument.
 */
const setSpeed = (page: Page, speed: number) =>
  videoOf(page).evaluate((video: HTMLVideoElement, rate) => {
    video.playbackRate = rate;
  }, speed);

const seekTo = (page: Page, seconds: number) =>
  videoOf(page).evaluate(async (video: HTMLVideoElement, time) => {
    video.currentTime = time;
    // The seek ends asynchronously, and its event can't fire before this code yields. Listening
    // after the assignment is therefore early enough.
    await new Promise((resolve) => video.addEventListener('seeked', resolve, { once: true }));
  }, seconds);

async function scrollBy(page: Page, distance: number): Promise<void> {
  // The wheel event goes to whatever is under the pointer, so the pointer must be over the list
  // first.
  await page.mouse.move(200, 300);
  await page.mouse.wheel(0, distance);
}

/**
 * Brings the ad's upper edge to the given height in the viewport. With the ad at 900 and a top of
 * 200, the wheel turns by 700.
 */
async function scrollToAd(page: Page, top: number): Promise<void> {
  const box = await videoOf(page).boundingBox();
  await scrollBy(page, (box?.y ?? 0) - top);
  await page.getByTestId('feed-ad-countdown').waitFor();
}

it('Video ad: plays while active and uncovered, resumes, and reports each step once', async () => {
  await answerWith('video');
  const page = await app.openAs('me', '/');
  await expectLoaded(page);
  expect(await isPaused(page)).toBe(true);
  expect(await videoOf(page).getAttribute('src')).toContain('360p');
  // At this speed the ad outlasts the test's timeout, so it can't end between two slow steps.
  await setSpeed(page, 0.125);

  await scrollToAd(page, 200);
  await expectPlaying(videoOf(page));
  // Awaited before the click on Unmute, so that click can't be what caused this signal.
  await expect.poll(() => signalsOf(page)).toContain('volumeChange');
  await page.getByRole('button', { name: 'Unmute' }).click();
  await expect.poll(() => videoOf(page).evaluate((video: HTMLVideoElement) => video.muted)).toBe(false);

  await page.getByTestId('feed-ad-pill').first().click();
  await page.frameLocator('[data-testid$=webview] iframe').getByText('Lumo').first().waitFor();
  expect(await isPaused(page)).toBe(true);
  await page.keyboard.press('Escape');
  // The video resumes while the sheet slides away, when its backdrop still takes the wheel.
  await page.getByTestId('feed-ad-dsa-sheet-backdrop').waitFor({ state: 'detached' });
  await expectPlaying(videoOf(page));

  await scrollBy(page, -2000);
  await expect.poll(() => isPaused(page)).toBe(true);
  // The seek happens while the ad is out of view and paused. At an eighth of the speed it then
  // hardly moves, so a countdown of at most six seconds shows that it went on from there.
  await seekTo(page, 10);
  await scrollToAd(page, 200);
  expect(await page.getByTestId('feed-ad-countdown').textContent()).toMatch(/00:0[0-6] left/);

  await setSpeed(page, 1);
  await expect.poll(() => signalsOf(page)).toContain('finish');
  const steps = ['impression', 'start', 'firstQuartile', 'midpoint', 'thirdQuartile', 'complete'];
  const isStep = (name: string) => steps.includes(name);
  // An exact comparison, so a repeated, missing or misplaced step fails. Other signals, such as
  // volumeChange, are filtered out first.
  expect((await signalsOf(page)).filter(isStep)).toEqual(steps);
  // Both sides are sorted, so the reports may arrive in a different order, but a duplicate still
  // fails. The copy keeps sort() from reordering steps itself.
  await expect
    .poll(async () => (await records('ad')).flatMap(({ name }) => (isStep(name) ? name : [])).sort())
    .toEqual([...steps].sort());
});

it('Video ad: fills a page of Clips, takes the lower file on a cellular network, and opens on a tap', async () => {
  await answerWith('video-portrait');
  const page = await app.open('/appeals');
  // An init script takes effect with the next navigation, so it has to be added before the goto
  // below.
  await page.addInitScript("Object.defineProperty(navigator.connection, 'type', { value: 'cellular' })");
  await page.goto(`${app.service.origin}/?tab=clips`);
  await page.getByTestId('feed-clip-player').waitFor();
  // The slot follows the third clip.
  for (let swipes = 0; swipes < 2; swipes++) {
    const active = page.getByTestId('feed-clip-player').locator('video').first();
    await expectPlaying(active);
    // The source tells one clip from the next. Waiting for it to change keeps the second swipe
    // from starting before the first has taken effect.
    const source = await active.getAttribute('src');
    await scrollBy(page, 700);
    await expect.poll(() => active.getAttribute('src')).not.toBe(source);
  }
  await expectLoaded(page);
  await scrollToAd(page, 0);
  await expectPlaying(videoOf(page));
  expect(await videoOf(page).getAttribute('src')).toContain('portrait-360p');
  expect((await videoOf(page).boundingBox())?.height).toBeGreaterThan(700);

  // The wait for the new tab starts before the clicks, or the event could pass unnoticed. Two
  // clicks in a row must still leave one entry in tabsOf.
  const [tab] = await Promise.all([page.context().waitForEvent('page'), videoOf(page).dblclick()]);
  await tab.waitForURL(/advertiser/);
  expect(tabsOf(page)).toHaveLength(1);
});

it.each(['broken-video', 'empty-vast'])('Video ad: the slot of a %s goes, with one ABORT', async (kind) => {
  const aborts = async () => (await records('analytics', 'browse_display_ad_visibility_state')).length;
  // Counts are compared with this baseline, so records from earlier don't matter.
  const before = await aborts();
  await answerWith(kind);
  const page = await app.open('/');
  await expect.poll(() => uploadAnalytics(page).then(aborts)).toBe(before + 1);
  expect(await page.getByTestId('feed-ad-video-view').count()).toBe(0);
});
