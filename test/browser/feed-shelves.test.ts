/*
 * Checks shelves, deep links, resumed videos, sound and measurements on the discovery feed. Each
 * test starts from a page with a stored login and with the service's records cleared, then acts
 * through the page or through the host object that the app talks to. Analytics take a detour: the
 * page has to upload them before the service can list them, so expectTracked repeats both steps
 * until a matching record turns up.
 */
import type { Locator, Page } from 'playwright-core';
import { beforeAll, expect, it } from 'vitest';
import { TOKEN_KEY } from '../../browser/device/account';
import { createWorld } from '../../service/world';
import { uploadAnalytics } from './analytics';
import { APP_ALONE, withApp } from './app';
import { expectPlaying } from './playing';
import { scrollFeedTo } from './scroll-feed';

const app = withApp();

beforeAll(async () => {
  await app.service.control('set-flags', {
    'pemmaro-discovery-feed-continue-watching': true,
    'Continue-watching-VOD--Adjacent-Creators-on-FSF': 'cwvod6_aceclip10',
    pemmaro_store_review_prompt: true,
  });
});

/**
 * Local storage belongs to an origin, so a first page of the app is opened just to have a place to
 * write to. The feed is loaded afterwards and finds the login and the other entries from its
 * start. Entries passed by the caller are applied last and could replace the token. Records are
 * cleared first, so that those of an earlier test cannot satisfy a check.
 */
async function openFeed(path = '/', stored: Record<string, string> = {}): Promise<Page> {
  await app.service.control('forget-records', {});
  const page = await app.open('/appeals');
  const items = { [TOKEN_KEY]: 'me-token', ...stored };
  await page.evaluate((entries) => void Object.assign(localStorage, entries), items);
  await page.goto(app.service.origin + path);
  await page.getByTestId('discovery-feed-screen').waitFor();
  return page;
}

/**
 * Reads what the service has received so far and does not make the page upload, so call it after
 * expectTracked has seen a record of that name.
 */
async function tracked(name: string): Promise<Record<string, unknown>[]> {
  const records = await app.service.control('records', { kind: 'analytics', name });
  return (records as { details: Record<string, unknown> }[]).map(({ details }) => details);
}

/**
 * Each round uploads before it reads, as an event may still be waiting in the page. One record
 * with the given properties is enough, and it may carry others.
 */
async function expectTracked(page: Page, name: string, properties: object): Promise<void> {
  await expect
    .poll(() => uploadAnalytics(page).then(() => tracked(name)), { interval: 1000 })
    .toContainEqual(expect.objectContaining(properties));
}

const clipSlugs = () => [...createWorld().clips.values()].map(({ slug }) => slug);
const isMuted = (video: Locator) => video.evaluate((element: HTMLVideoElement) => element.muted);
/**
 * An undefined slug gives a test id that no clip has, so the wait fails instead of matching some
 * other clip.
 */
const activeClip = (page: Page, slug: string | undefined) => page.getByTestId(`feed-clip-${slug}`);

it('Shelves: whole cells play in turn, and a clip cell opens Clips with that clip first', async () => {
  const page = await openFeed();
  const shelf = page.getByTestId('feed-shelf').first();
  await scrollFeedTo(page, shelf);
  const cells = shelf.getByRole('link');
  // The second cell gets its video without any input, once the first has had its turn. The count
  // of one player then shows that playback has moved on and does not run in both cells.
  await expectPlaying(cells.nth(0).locator('video'));
  await cells.nth(1).locator('video').waitFor({ state: 'attached' });
  await expect.poll(() => shelf.getByTestId('feed-shelf-player').count()).toBe(1);
  const watched = /"teardown_reason":"swipe","seconds_watched":[\d.]*[1-9]/;
  await expect.poll(() => app.tracked(page, 'video_end')).toMatch(watched);
  // Uploading leaves the app, which ends the second cell's view.
  await expect.poll(() => app.tracked(page, 'video_end')).toContain('"teardown_reason":"dismiss"');

  // The slug is read off the cell's test id: "feed-shelf-clip-abc" gives "abc". It is taken before
  // the click, while the shelf is still on the page.
  const slug = (await cells.nth(1).getAttribute('data-testid'))?.replace('feed-shelf-clip-', '');
  await cells.nth(1).click();
  await activeClip(page, slug).waitFor();
  await expect.poll(() => isMuted(page.getByTestId('feed-clip-player').locator('video'))).toBe(true);
  // Positions count from 0, so the second cell is 1.
  await expectTracked(page, 'item_click', { clip_slug: slug, row_position: 1 });
  // The click is known to be recorded by now. Its id must come back in the clip's display event,
  // which ties the view to the tap that led to it.
  const [{ item_tracking_id } = {}] = await tracked('item_click');
  await expectTracked(page, 'item_display', { clip_slug: slug, previous_tracking_id: item_tracking_id });
});

it('Shelves: a screen reader skips a shelf, and a live cell opens its channel', async () => {
  const page = await openFeed();
  const shelf = page.getByTestId('feed-shelf').filter({ hasText: 'Popular with fans of' });
  await scrollFeedTo(page, shelf);
  // Moves the row itself sideways by 300 pixels, so that the second cell comes into view and takes
  // over playback.
  await shelf.getByTestId('feed-shelf-row').evaluate((row) => row.scrollBy(300, 0));
  const second = shelf.getByRole('link').nth(1);
  await expectPlaying(second.locator('video'));

  await page.evaluate(() => window.vexoraHost.setDevice({ isScreenReaderOn: true }));
  await shelf.getByTestId('feed-shelf-skip-clips').click();
  // The skip button has to move the focus to a card of the feed, and not merely scroll past the
  // shelf.
  await page.locator('[data-testid^=feed-stream-]:focus').waitFor();
  await scrollFeedTo(page, shelf);
  const login = (await second.getAttribute('data-testid'))?.replace('feed-shelf-stream-', '');
  await second.click();
  await expectTracked(page, 'pageview', { channel: login, content: 'home#live_feed_free_scrolling' });
});

it('Deep links: the linked clip is first and has sound, also when an earlier link comes again', async () => {
  // Takes the clips at index 7 and 8, well away from the start, so that seeing one of them first
  // is due to the link and not to the usual order.
  const [a, b] = clipSlugs().slice(7);
  const page = await openFeed(`/?tab=clips&clipSlug=${a}&medium=push`);
  await activeClip(page, a).waitFor();
  await expect.poll(() => isMuted(page.getByTestId('feed-clip-player').locator('video'))).toBe(false);
  // The page already opened with the first slug, so its second turn checks that a repeated link
  // still works. An unknown slug must fall back to the first clip of the world.
  for (const clipSlug of [b, a, 'no-such-clip']) {
    await page.evaluate((link) => window.vexoraHost.emit('feedDeepLink', link), { tab: 'clips', clipSlug });
    await activeClip(page, clipSlug === 'no-such-clip' ? clipSlugs()[0] : clipSlug).waitFor();
  }
  await expectTracked(page, 'pageview', { location: 'home#clips_feed', medium: 'push' });
});

it('Continue watching: row 6 resumes where the viewer left, and a tap hands the host its position', async () => {
  const page = await openFeed();
  await scrollFeedTo(page, page.getByTestId('continue-watching'));
  const position = page.getByTestId('continue-watching-position');
  // Accepts 12:36 to 15:59, which leaves room for the card to play on while the test looks at it.
  // The lower bound is 756 seconds, in line with the 750 that the host's player has to exceed
  // below.
  await expect.poll(() => position.innerText()).toMatch(/^(12:(3[6-9]|[45]\d)|1[3-5]:\d\d) \/ /);
  expect(await page.evaluate(() => window.vexoraHost.crashContext.vx_qv_feed_index)).toBe('6');
  await page.getByTestId('continue-watching-open').click();
  const player = page.locator('[data-surface="VideoPlayer"] video');
  await expect
    .poll(() => player.evaluate((video: HTMLVideoElement) => video.currentTime))
    .toBeGreaterThan(750);
  await expectTracked(page, 'benchmark_custom_event', { key: 'feed-video-scroll-cwt' });
  await expectTracked(page, 'video_end', { content_mode: 'vod', vod_type: 'archive' });

  // The viewer watches on there. The card goes on from their new place, not from the former one.
  await app.service.control('leave-video', { login: 'me', channel: 'mabel', position: 3000 });
  await page.locator('[data-surface="VideoPlayer"]').getByRole('button', { name: 'Close' }).click();
  await expect.poll(() => position.innerText()).toMatch(/^50:\d\d \/ /);
});

it('Sound: the video and the host’s audio session follow the volume, the host and picture in picture', async () => {
  const page = await openFeed(APP_ALONE);
  const video = page.getByTestId('feed-player').locator('video');
  await expectPlaying(video);
  // The steps build on one another, so their order matters. Leaving picture in picture, for
  // instance, does not bring the sound back; it takes the host's event after it to do so.
  const steps: [script: string, isAudible: boolean][] = [
    ['setVolume(0.6)', true],
    ['setVolume(0)', false],
    ['setVolume(0.2)', true],
    ["setPictureInPicture('active')", false],
    ["setPictureInPicture('inactive')", false],
    ["emit('feedVideoState', { muted: false })", true],
    ['setMuteFeedByDefault(true)', false],
  ];
  for (const [script, isAudible] of steps) {
    await page.evaluate(`vexoraHost.${script}`);
    // The script is part of both lists only so that a failure names the step it happened in.
    await expect
      .poll(async () => [script, await isMuted(video), await page.evaluate('vexoraHost.feedAudio.session')])
      .toEqual([script, !isAudible, isAudible ? 'audible' : 'muted']);
  }
  // Here nothing of the feed plays, so the volume buttons are meant for the mini player or another app.
  await page.getByRole('tab', { name: 'Following' }).click();
  await expect.poll(() => page.evaluate('vexoraHost.feedAudio.session')).toBe('stopped');
  await page.evaluate('vexoraHost.setVolume(0.8)');
  await page.getByRole('tab', { name: 'Live' }).click();
  // The volume was raised while nothing played, so it must not undo the muting from the last step.
  await expect.poll(() => page.evaluate('vexoraHost.feedAudio.session')).toBe('muted');
});

it('Measurements: page views, the location switch, the survey event and the review prompt', async () => {
  // Stored minutes let the viewer start with enough watching behind them for the review prompt,
  // which is checked at the end.
  const page = await openFeed('/', { 'values/storeReviewState': JSON.stringify({ minutesWatched: 40 }) });
  await expect.poll(() => page.evaluate('vexoraHost.surveyEvents')).toEqual(['qv_home_5']);
  // Set up before the tab is tapped, or the request could be over by then. Requests without a body
  // count as no match.
  const switched = page.waitForRequest((request) => !!request.postData()?.includes('FEED_SWITCH_LOCATION'));
  await page.getByRole('tab', { name: 'Clips' }).click();
  await switched;
  await expectTracked(page, 'pageview', { location: 'home#clips_feed', medium: 'home' });
  await expectTracked(page, 'pageview', { location: 'home#live_feed_free_scrolling', is_landing_page: true });
  for (const outcome of ['eligibility_reached', 'requested', 'impression']) {
    await expectTracked(page, 'ui_interaction', { item_name: `store_review_${outcome}` });
  }
});
