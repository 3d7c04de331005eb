/*
 * Drives the Clips tab through Playwright pages against one shared app and its service, and checks
 * what a viewer would see as well as what the page reports. A test first shapes the service
 * through control calls, then opens a clip by its slug and acts with the mouse or the host object.
 * Results arrive at their own pace, so playback state is read from the video element again and
 * again until it fits. Flags and token life are set afresh before each test. Live previews, watch
 * limits and ads are not, so the tests that change those put them back in a finally block.
 */
import { statSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { beforeEach, expect, it } from 'vitest';
import { createWorld } from '../../service/world';
import { APP_ALONE, withApp } from './app';
import { expectPlaying } from './playing';
import { responseTo } from './responses';
import { snackbar } from './snackbar';

const app = withApp();
/**
 * Builds a world of its own to look the slug up, so it holds only while the service's world gives
 * the same titles the same slugs. A title without a clip yields an empty slug instead of an error,
 * and the mistake then surfaces later, in a wait on the page.
 */
const slugOf = (title: string) =>
  [...createWorld().clips.values()].find((clip) => clip.title === title)?.slug ?? '';
const APPLE = slugOf('The apple incident');

beforeEach(async () => {
  await app.service.control('set-flags', {
    'pemmaro-clips-mdf-scrubbar': true,
    'pemmaro-clip-menu-options': true,
  });
  // Some tests shorten the token life and do not restore it themselves. This call keeps that
  // setting from reaching the next test.
  await app.service.control('clip-token-life', {});
});

/**
 * Pass null as the login to open the page logged out; undefined would select the default, 'me'.
 * The function returns once the clip's element is visible, which does not mean that its video
 * plays, so callers follow it with expectPlaying before they seek or measure.
 */
async function openClip(slug = APPLE, login: string | null = 'me'): Promise<Page> {
  const path = `/?tab=clips&clipSlug=${slug}`;
  const page = await (login ? app.openAs(login, path) : app.open(path));
  // The share test reads the clipboard back, which the browser refuses without this permission.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await page.getByTestId(`feed-clip-${slug}`).waitFor();
  return page;
}

const tap = (page: Page, testID: string) => page.getByTestId(testID).click();
const videoOf = (page: Page, player = 'feed-clip-player') =>
  page.getByTestId(player).locator('video').first();
/**
 * Takes one snapshot inside the page, so that the fields belong to the same moment. Before the
 * metadata has loaded, duration is NaN and so is share, which fails a comparison such as "less
 * than 0.5" and lets a poll go on. A readyState of 2 or more means that there is a frame to show.
 */
const stateOf = (page: Page, player?: string) =>
  videoOf(page, player).evaluate((video: HTMLVideoElement) => ({
    time: video.currentTime,
    share: video.currentTime / video.duration,
    isPaused: video.paused,
    rate: video.playbackRate,
    isWide: video.videoWidth > video.videoHeight,
    hasFrame: video.readyState >= 2,
  }));
/**
 * Only the fields named in the given state are compared. The returned promise has to be awaited,
 * or the test goes on before the state is reached.
 */
const expectState = (page: Page, state: object) => expect.poll(() => stateOf(page)).toMatchObject(state);
/**
 * Stops half a second short, so that playback itself runs into the end and sets off whatever
 * happens there. Call it once the video plays: without a known duration the sum is NaN, and the
 * browser throws when that is assigned to currentTime.
 */
const seekNearEnd = (page: Page) =>
  videoOf(page).evaluate((video: HTMLVideoElement) => {
    video.currentTime = video.duration - 0.5;
  });

it('Clip card: warms the next clip, and measures the swipe to it', async () => {
  const page = await openClip();
  await expectPlaying(videoOf(page));
  // The warm clip must have a frame ready yet stand at its start. closeTo with precision 0 accepts
  // a difference below 0.5, so 0.3 seconds passes and 0.6 does not.
  await expect
    .poll(() => stateOf(page, 'feed-clip-player-warm'))
    .toMatchObject({ hasFrame: true, isPaused: true, time: expect.closeTo(0, 0) });
  // Wheel events go to whatever lies under the pointer, so it is first placed over the feed.
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, 700);
  await page.getByTestId(`feed-clip-${APPLE}`).waitFor({ state: 'detached' });
  await expectPlaying(videoOf(page));
  // One video for the clip on view and one for the next; a swipe must not leave further elements
  // behind.
  await expect.poll(() => page.getByTestId('feed-clips').locator('video').count()).toBeLessThanOrEqual(2);
  await expect.poll(() => app.tracked(page, 'benchmark_custom_event')).toContain('"feed-swipe-cwt"');
  // Asks for a digit from 1 to 9 somewhere in the number: "0.4" and "10" match, "0" and "0.0" do
  // not. The two properties must also stand side by side in this order.
  const watched = /"teardown_reason":"swipe","seconds_watched":[\d.]*[1-9]/;
  await expect.poll(() => app.tracked(page, 'video_end')).toMatch(watched);
  // Uploading leaves the app, which ends the second clip's view.
  await expect.poll(() => app.tracked(page, 'video_end')).toContain('"teardown_reason":"dismiss"');
});

/** The slug of the clip that the viewer is on. */
const watchedClip = (page: Page) =>
  page.evaluate(
    (all) => all.find((slug) => document.querySelector(`[data-testid="feed-clip-${slug}"]`)),
    [...createWorld().clips.values()].map(({ slug }) => slug),
  );

it('Clips: ten minutes away leave the viewer their clip', async () => {
  const page = await openClip();
  await expectPlaying(videoOf(page));
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, 700);
  // Between two clips there may be none for a moment, so undefined has to be ruled out along with
  // the clip that was left. Otherwise the slug read next could be empty.
  await expect.poll(async () => [undefined, APPLE].includes(await watchedClip(page))).toBe(false);
  const slug = await watchedClip(page);
  await page.evaluate('vexoraHost.setDevice({ isAway: true })');
  // Adds 600,000 ms to each later reading of Date.now, while timers run on as before. It comes
  // after the device has gone away and before it returns, so the leap falls within the absence.
  await page.evaluate('{ const { now } = Date; Date.now = () => now() + 10 * 60_000 }');
  await page.evaluate('vexoraHost.setDevice({ isAway: false })');
  await expectPlaying(videoOf(page));
  expect(await watchedClip(page)).toBe(slug);
});

it('Clips: a clip goes on where it was once its viewer has written a comment', async () => {
  app.service.control('set-flags', { 'pemmaro-clip-comments': true });
  const page = await openClip();
  await page.evaluate('vexoraHost.setDevice({ hasKeyboard: true })');
  await expectPlaying(videoOf(page));
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, 700);
  await page.getByTestId(`feed-clip-${APPLE}`).waitFor({ state: 'detached' });
  await expectPlaying(videoOf(page));
  // A handle stays with this very element, whereas a locator searches anew on each use. That lets
  // the last line tell a video that was kept from one that was replaced by another at the same
  // place.
  const video = await videoOf(page).elementHandle();
  await tap(page, `feed-clip-comments-${await watchedClip(page)}`);
  await tap(page, 'clip-comments-input');
  await page.getByText('Keyboard', { exact: true }).waitFor();
  await page.getByTestId('clip-comments-input').fill('What a pass');
  await tap(page, 'clip-comments-input-send');
  await page.getByTestId('clip-comments').getByText('What a pass').waitFor();
  await tap(page, 'clip-comments-header-close');
  await expectPlaying(videoOf(page));
  expect(await video?.evaluate((element) => element.isConnected)).toBe(true);
});

it('Clips: a viewer who logs in to react comes back to that clip, and to their muted sound', async () => {
  // Opened without an account, so that the tap on the reaction button leads to the login code.
  const page = await app.open(`${APP_ALONE}&tab=clips&clipSlug=${APPLE}`);
  await expectPlaying(videoOf(page));
  await tap(page, 'feed-mute');
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, 700);
  await expect.poll(async () => ![undefined, APPLE].includes(await watchedClip(page))).toBe(true);
  const slug = await watchedClip(page);
  await tap(page, `feed-clip-reactions-${slug}-button`);
  // Listening starts before the login is approved, so the feed's answer cannot slip by unnoticed.
  // The checks below wait for it, because a newly fetched feed is what could move the viewer to
  // another clip.
  const answer = responseTo(page, 'MwebVerticalFeedItems');
  await page.getByTestId('login-code').waitFor();
  app.service.control('approve-login', { login: 'ada' });
  await answer;
  await expectPlaying(videoOf(page));
  expect(await watchedClip(page)).toBe(slug);
  expect(await videoOf(page).evaluate((video: HTMLVideoElement) => video.muted)).toBe(true);
});

it('Clip card: tap pauses, a hold speeds up or pauses, and the scrubber seeks', async () => {
  const page = await openClip();
  await expectPlaying(videoOf(page));
  await tap(page, `feed-clip-${APPLE}`);
  await page.getByTestId('feed-clip-paused').waitFor();
  await expectState(page, { isPaused: true });
  await tap(page, `feed-clip-${APPLE}`);
  await expectPlaying(videoOf(page));

  // As the phone does when the headphones are unplugged.
  await videoOf(page).evaluate((video: HTMLVideoElement) => video.pause());
  await page.getByTestId('feed-clip-paused').waitFor();
  // Opening and closing the menu must not set a clip going that was already paused when the menu
  // opened.
  await tap(page, `feed-menu-${APPLE}`);
  await page.getByRole('dialog').waitFor();
  await page.keyboard.press('Escape');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await expectState(page, { isPaused: true });
  await tap(page, `feed-clip-${APPLE}`);
  await expectPlaying(videoOf(page));

  // The place of the hold decides: at x = 20, near the edge, the clip runs at double speed, and at
  // x = 200 it pauses. The button stays down until that state is seen, and letting go must bring
  // back normal playback in both cases.
  for (const [x, held] of [
    [20, { rate: 2, isPaused: false }],
    [200, { rate: 1, isPaused: true }],
  ] as const) {
    await page.mouse.move(x, 400);
    await page.mouse.down();
    await expectState(page, held);
    await page.mouse.up();
    await expectPlaying(videoOf(page));
    await expectState(page, { rate: 1, isPaused: false });
  }

  const bar = (await page.getByTestId('feed-clip-scrubber').boundingBox()) as DOMRect;
  // Turns a share of the bar into a point. On a bar that starts at x = 10 and is 300 wide, 0.7
  // gives x = 220. The 20 pixels are counted from the bar's top edge.
  const moveTo = (share: number) => page.mouse.move(bar.x + bar.width * share, bar.y + 20);
  await moveTo(0.1);
  await page.mouse.down();
  // The video stands still under a drag, and follows only some of its moves.
  const dragTo = (share: number) =>
    expect
      .poll(async () => {
        // Two different places in each round make sure that the pointer really moves, even when
        // the poll repeats. Both suit the check: closeTo with precision 1 allows a difference
        // below 0.05, so 0.72 still counts as 0.7.
        for (const place of [share, share + 0.02]) await moveTo(place);
        return stateOf(page);
      })
      .toMatchObject({ share: expect.closeTo(share, 1), isPaused: true });
  await dragTo(0.7);
  await page.mouse.up();
  await expectState(page, { isPaused: false });

  // The pointer still rests on the bar where the first drag ended, so the second can start without
  // another move.
  await page.mouse.down();
  await dragTo(1);
  await page.mouse.up();
  // Let go at the very end, the clip starts over. A share below one half shows that it has wrapped
  // round instead of stopping there.
  await expect.poll(async () => (await stateOf(page)).share).toBeLessThan(0.5);
  await expect.poll(() => app.tracked(page, 'clip_speed_control')).toContain(APPLE);
});

it('Clip card: keeps the screen on while the clip plays, but not all night', async () => {
  const page = await openClip();
  await expectPlaying(videoOf(page));
  // Pausing gives back the lock that the page has had so far.
  await tap(page, `feed-clip-${APPLE}`);
  await expectState(page, { isPaused: true });
  // Replaces the wake lock with one that writes its state to the body, where the test can read it.
  // It has to be in place before the clip plays again, since a lock requested earlier would not go
  // through it.
  await page.evaluate(() => {
    const report = (state: string) => document.body.setAttribute('data-screen', state);
    navigator.wakeLock.request = async () => {
      report('on');
      return { release: async () => report('may sleep') } as WakeLockSentinel;
    };
  });
  const screen = () => page.locator('body').getAttribute('data-screen');
  await tap(page, `feed-clip-${APPLE}`);
  await expect.poll(screen).toBe('on');
  await tap(page, `feed-clip-${APPLE}`);
  await expect.poll(screen).toBe('may sleep');
  await tap(page, `feed-clip-${APPLE}`);
  // Each round finds the lock held, jumps close to the end and waits for the clip to start over.
  // After three rounds the fourth play is running, and by then the lock has to be given back.
  for (let plays = 0; plays < 3; plays++) {
    await expect.poll(screen).toBe('on');
    await seekNearEnd(page);
    await expect.poll(async () => (await stateOf(page)).share).toBeLessThan(0.5);
  }
  // Between two plays it may sleep for a moment, too.
  await expect
    .poll(async () => [(await stateOf(page)).time > 1, await screen()], { timeout: 15_000 })
    .toEqual([true, 'may sleep']);
});

it('Clip card: the other orientation goes on from the position, and holds after a reload', async () => {
  const page = await openClip();
  await expectPlaying(videoOf(page));
  // A click lands in the middle of the bar, so the clip jumps to about half of its length.
  await tap(page, 'feed-clip-scrubber');
  await tap(page, `feed-clip-aspect-${APPLE}`);
  await expectState(page, { isWide: true });
  // The share of the clip that was passed over without being played. At 16 seconds of 30 with one
  // second played, it is (16 - 1) / 30 = 0.5. A video that had begun at zero and played up to its
  // position would give about 0, so the value tells a carried-over position from a fresh start.
  // The played ranges are no array, hence the copy by index.
  const skippedShare = () =>
    videoOf(page).evaluate(({ currentTime, duration, played }: HTMLVideoElement) => {
      const lengths = Array.from({ length: played.length }, (_, at) => played.end(at) - played.start(at));
      return (currentTime - lengths.reduce((sum, length) => sum + length, 0)) / duration;
    });
  await expect.poll(skippedShare).toBeGreaterThan(0.4);
  await page.reload();
  await expectState(page, { isWide: true });
});

it('Clip card: loops at its end, or moves on with auto-advance unless the stories shelf is open', async () => {
  const page = await openClip();
  await expectPlaying(videoOf(page));
  await seekNearEnd(page);
  await expect.poll(async () => (await stateOf(page)).share).toBeLessThan(0.5);
  await tap(page, `feed-menu-${APPLE}`);
  await page.getByText('Auto-Advance to Next Clip').click();
  await expectState(page, { isPaused: true });
  await page.keyboard.press('Escape');
  // Opens the stories shelf, which pushes the row of tabs down. The row's top edge therefore tells
  // whether the shelf is open.
  await tap(page, 'collapsed-stories-tap');
  const tabsTop = async () => (await page.getByTestId('feed-tabs-row').boundingBox())?.y ?? 0;
  await expect.poll(tabsTop).toBeGreaterThan(100);
  // Auto-advance is on by now, yet with the shelf open the clip must loop and the shelf must stay.
  await seekNearEnd(page);
  await expect.poll(async () => (await stateOf(page)).share).toBeLessThan(0.5);
  expect(await tabsTop()).toBeGreaterThan(100);

  await page.mouse.move(200, 400);
  // A short scroll, against 700 for a swipe: it closes the shelf and leaves it to the clip's end
  // to move on.
  await page.mouse.wheel(0, 50);
  await expect.poll(tabsTop).toBe(0);
  await seekNearEnd(page);
  await page.getByTestId(`feed-clip-${APPLE}`).waitFor({ state: 'detached' });
  await expectPlaying(videoOf(page));
});

it('Clip reactions: a double tap likes, Love keeps the total, and a failure goes back', async () => {
  const page = await openClip();
  const control = `feed-clip-reactions-${APPLE}`;
  const total = async () => Number(await page.getByTestId(`${control}-count`).innerText());
  // The count has to be there before it is read as the starting point for the sums below.
  await expect.poll(total).toBeGreaterThan(0);
  const before = await total();
  await page.getByTestId(`feed-clip-${APPLE}`).dblclick();
  await expect.poll(total).toBe(before + 1);
  await tap(page, `${control}-button`);
  // Changing a like into Love replaces the viewer's reaction and adds none, which the "update"
  // event confirms. If the count was 41, it is 42 after the like and is still expected to be 42 at
  // the end.
  await tap(page, `${control}-option-LOVE`);
  await expect.poll(() => app.tracked(page, 'clip_react')).toContain('"update"');

  await page.reload();
  const love = page.getByRole('button', { name: 'Change your reaction: Love' });
  await love.waitFor();
  // Set up before the tap, so that the removal meets the error. Choosing Love a second time asks
  // for that removal; once it has failed, both the button and the total must be back where they
  // were.
  await app.service.control('next-answer', {
    operation: 'removeReactionByContentKey',
    error: 'service error',
    times: 2,
  });
  await love.click();
  await tap(page, `${control}-option-LOVE`);
  await snackbar(page, "Your reaction couldn't be saved").waitFor();
  await love.waitFor();
  await expect.poll(total).toBe(before + 1);
});

it('Clip share: copies the link, downloads with a token about to expire, and exports after closing', async () => {
  await app.service.control('clip-token-life', { seconds: 25 });
  const page = await openClip();
  await tap(page, `feed-clip-share-${APPLE}`);
  // Two quick clicks, and the next line still expects a single message.
  await page.getByTestId('clip-share-copy').click({ clickCount: 2 });
  await expect.poll(() => snackbar(page, 'Clip link copied').count()).toBe(1);
  expect(await page.evaluate(() => navigator.clipboard.readText())).toContain(APPLE);

  await tap(page, 'clip-share-download');
  // The wait for the download is set up before the tap; the other way round, a quick download
  // could start unheard.
  const [download] = await Promise.all([page.waitForEvent('download'), tap(page, 'clip-share-landscape')]);
  expect(download.suggestedFilename()).toMatch(/_landscape\.mp4$/);
  // The size tells a real video from an empty file or a short error text. Asking for the path also
  // waits until the download is complete.
  expect(statSync(await download.path()).size).toBeGreaterThan(10_000);
  await snackbar(page, 'Clip downloaded').waitFor();
  await tap(page, 'clip-share-export');
  await page.getByText(`exportVideo("${APPLE}")`).waitFor();
});

it('Clip card: renews a refused token once, then offers to try again', async () => {
  // With a life of -1 seconds a token has expired as soon as it is issued, so renewing it does not
  // help and the retry button has to appear. Valid tokens return before that button is tapped.
  await app.service.control('clip-token-life', { seconds: -1 });
  const page = await openClip(APPLE, null);
  await page.getByTestId('feed-clip-retry').waitFor();
  await app.service.control('clip-token-life', {});
  await tap(page, 'feed-clip-retry');
  await expectPlaying(videoOf(page));
  // The next clip has failed while it warmed up.
  await page.mouse.wheel(0, 700);
  await page.getByTestId(`feed-clip-${APPLE}`).waitFor({ state: 'detached' });
  await expectPlaying(videoOf(page));
});

it('Clips: a live channel among them plays on a page of its own, until its preview runs out', async () => {
  await app.service.control('live-in-clips', { on: true });
  await app.service.control('watch-limit', { seconds: 4 });
  try {
    const page = await app.openAs('me', `${APP_ALONE}&tab=clips`);
    await page.locator('[data-testid^="feed-clip-overlay-"]').first().waitFor();
    await page.mouse.move(200, 400);
    await page.mouse.wheel(0, 700);
    // The preview's limit counts only the time that it plays.
    await page.getByTestId('watch-timer-timeout').waitFor();
    await tap(page, 'watch-timer-timeout-watch');
    await page.waitForURL(/\/theatre\//);
    await expect.poll(() => app.tracked(page, 'item_click')).toContain('"item_page":"home#clips_feed"');
  } finally {
    // The service is shared by the tests here, and beforeEach does not touch these two settings.
    // They are restored even when the test fails, or later tests would meet live channels and
    // short previews.
    await app.service.control('live-in-clips', { on: false });
    await app.service.control('watch-limit', { seconds: 120 });
  }
});

async function turnOnAutoAdvance(page: Page, slug: string): Promise<void> {
  await tap(page, `feed-menu-${slug}`);
  await page.getByText('Auto-Advance to Next Clip').click();
  await page.keyboard.press('Escape');
  // The open menu pauses the clip, so this waits until it plays again and callers can seek at
  // once.
  await expectPlaying(videoOf(page));
}

it('Clips: auto-advance moves on from a live preview that has run out', async () => {
  await app.service.control('live-in-clips', { on: true });
  await app.service.control('watch-limit', { seconds: 2 });
  try {
    const page = await openClip();
    await turnOnAutoAdvance(page, APPLE);
    // The one push in this test. From here the clip's end leads to the live preview, and the
    // preview's end to the next clip, without a swipe.
    await seekNearEnd(page);
    await page.getByTestId('watch-timer-timeout').waitFor();
    await page.getByTestId(`feed-clip-${slugOf('Overtake on the last bend')}`).waitFor();
  } finally {
    await app.service.control('live-in-clips', { on: false });
    await app.service.control('watch-limit', { seconds: 120 });
  }
});

it.each(['html', 'video'])('Clips: auto-advance moves on from an ad (%s)', async (kind) => {
  await app.service.control('ads', { on: true });
  await app.service.control('feed-ads', { next: [kind] });
  try {
    const page = await openClip();
    await turnOnAutoAdvance(page, APPLE);
    // The ad follows the third clip.
    for (const title of ['Overtake on the last bend', 'Orla forgets which way is left']) {
      await seekNearEnd(page);
      await page.getByTestId(`feed-clip-${slugOf(title)}`).waitFor();
      await expectPlaying(videoOf(page));
    }
    const ad = page.getByTestId('feed-ad-video-view').locator('video');
    // The video ad must have loaded at least its metadata while the third clip is still on. That
    // clip is ended only afterwards.
    if (kind === 'video')
      await expect
        .poll(() => ad.evaluate(({ readyState }: HTMLVideoElement) => readyState))
        .toBeGreaterThan(0);
    await seekNearEnd(page);
    // A video ad is brought near its end by hand, while the html ad is left to finish in its own
    // time.
    if (kind === 'video') {
      await expectPlaying(ad);
      await ad.evaluate((video: HTMLVideoElement) => {
        video.currentTime = video.duration - 0.5;
      });
    }
    await page.getByTestId(`feed-clip-${slugOf('Mate in one, missed')}`).waitFor();
    // Reaching the next clip would not prove that an ad was shown. The element of the expected
    // kind, still in the document, does.
    const seen = kind === 'video' ? 'feed-ad-video-view' : 'feed-ad-display';
    expect(await page.getByTestId(seen).count()).toBe(1);
  } finally {
    await app.service.control('ads', { on: false });
  }
});
