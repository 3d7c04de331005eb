/*
 * Tests what a feed card shows about its stream and what its follow buttons do. The service
 * changes a stream or fails an answer, and the card must follow. openAs begins logged out and
 * signs in through the host, so its tests also go through the change of viewer. Where a response
 * or a short-lived element matters, the wait for it starts before the action that causes it.
 */
import { expect, it } from 'vitest';
import { createWorld } from '../../service/world';
import { APP_ALONE, withApp } from './app';
import { expectNoFindings } from './findings';
import { expectPlaying } from './playing';
import { responseTo } from './responses';
import { scrollFeedTo } from './scroll-feed';
import { snackbar } from './snackbar';

const app = withApp();

/**
 * The flags come first, so the page starts with them. The stories shelf tells that the login has
 * reached the feed; it only has to be attached, since it may be folded away. Another path is
 * opened only then, with the viewer signed in.
 */
async function openAs(login: string, path = APP_ALONE) {
  await app.service.control('set-flags', {
    pemmaro_ws_indicators: 'treatment',
    pemmaro_commerce_indicators_experiment: true,
  });
  const page = await app.open();
  await page.getByTestId('feed-stream-orla').waitFor();
  await page.evaluate(`vexoraHost.signIn('${login}')`);
  await page.getByTestId('stories-shelf').waitFor({ state: 'attached' });
  if (path !== APP_ALONE) await page.goto(app.service.origin + path);
  return page;
}

it('Feed cards: shows streaks and commerce tags, and reports their impressions', async () => {
  // The streaks arrive after the first cards.
  await app.service.control('next-answer', { operation: 'BatchGetWatchStreaks', delay: 1000 });
  const page = await openAs('me');
  await page.getByText('Watch Streak • 4').waitFor();
  // The Following tab has the same texts once it has mounted.
  const tags = page.getByTestId(/^feed-commerce-/);
  await tags.getByText('Zelvane Level 2').waitFor();
  await expectNoFindings(page);
  await scrollFeedTo(page, page.getByTestId('feed-stream-juniper'));
  await tags.getByText('Golden Pelko Train Level 4').waitFor();
  // The selector matches later siblings only, so a player in the juniper card itself doesn't
  // count: the feed must have one in a row below.
  await page.locator('[data-testid="feed-stream-juniper"] ~ * [data-testid="feed-player"]').waitFor();
  await expect.poll(() => app.tracked(page, 'commerce_indicator_impression')).toContain('golden_pelko');
  await expect.poll(() => app.tracked(page, 'watch_streak_impression')).toContain('"watch_streak_current":4');
});

it('Feed cards: marks a clip of a missed broadcast until the streak is saved', async () => {
  // The slug comes from a second world built here, so it fits only as long as createWorld gives
  // the same clips each time.
  const clip = [...createWorld().clips.values()].find(({ broadcaster }) => broadcaster.login === 'sable');
  const page = await openAs('me', `${APP_ALONE}&tab=clips&clipSlug=${clip?.slug}`);
  const badge = page.getByTestId('watch-streak-eligibility-badge');
  await badge.first().waitFor();
  await app.waitForListener('watch-streaks');
  await app.service.control('play', { event: 'streak-recovered', channel: 'sable' });
  await page.getByTestId('watch-streak-recovery-bar').waitFor();
  // Counts all badges, as the first wait was for just one of several possible clips.
  await expect.poll(() => badge.count()).toBe(0);
});

it('Feed cards: a viewer who logs in to follow comes back to that card', async () => {
  const page = await app.open();
  await page.getByTestId('feed-stream-orla').waitFor();
  const card = page.getByTestId('feed-stream-tamsin');
  await scrollFeedTo(page, card);
  await page.getByTestId('feed-follow-tamsin').click();
  await page.getByTestId('login-code').waitFor();
  // Set up before the login is approved, because the feed may be answered at once.
  const answer = responseTo(page, 'MwebVerticalFeedItems');
  app.service.control('approve-login', { login: 'plain_jane' });
  await answer;
  await page.getByTestId('login-code').waitFor({ state: 'detached' });
  // The new feed mounts its cards afresh. Near the top means that it has gone back to this card,
  // not just loaded it. Without a card there is no number and the poll goes on.
  await expect.poll(async () => (await card.boundingBox())?.y).toBeLessThan(400);
});

it('Feed cards: tell of an ended stream until it is back, also if it ended before the viewer came', async () => {
  const page = await openAs('me');
  const ended = (login: string) => page.getByTestId(`feed-stream-ended-${login}`);
  // This end is told by a message, so the page must be listening before the stream goes down.
  await app.waitForListener('video-playback');
  await app.service.control('stream-down', { login: 'orla' });
  await ended('orla').getByText('This stream has ended').waitFor();

  // These end before the viewer reaches them, so no message tells of that. The first has been preloaded, and still plays.
  const preloaded = page.waitForResponse(/\/juniper\.m3u8/);
  // Pax is far enough down for the juniper playlist to be fetched ahead, which the next step waits
  // for. Without that wait the stream could end before it was preloaded.
  await scrollFeedTo(page, page.getByTestId('feed-stream-pax'));
  await preloaded;
  const missed = ['juniper', 'tamsin'];
  for (const login of missed) await app.service.control('stream-down', { login });
  for (const login of missed) {
    await scrollFeedTo(page, page.getByTestId(`feed-stream-${login}`));
    await ended(login).waitFor();
  }
  for (const login of ['orla', ...missed]) await app.service.control('stream-up', { login });
  // All three streams are back, so no card at all may still call its stream ended.
  await expect.poll(() => page.getByTestId(/^feed-stream-ended-/).count()).toBe(0);
});

it('Feed cards: play the next stream of a channel when only the end of the last one was preloaded', async () => {
  const page = await openAs('me');
  const preloaded = page.waitForResponse(/\/juniper\.m3u8/);
  await scrollFeedTo(page, page.getByTestId('feed-stream-pax'));
  await preloaded;
  // ENDLIST is the HLS tag that closes a playlist. Waiting for a response with it makes sure that
  // the player holds the finished stream before a new one starts. The body is read only for live
  // playlists.
  const end = page.waitForResponse(
    async (response) =>
      response.url().includes('/media/live/') && (await response.text()).includes('#EXT-X-ENDLIST'),
  );
  await app.service.control('stream-down', { login: 'juniper' });
  await end;
  await app.service.control('stream-up', { login: 'juniper' });
  // A second fetch of the channel's playlist shows that the card has left the finished stream,
  // which a playing video alone wouldn't tell.
  const next = page.waitForResponse(/\/juniper\.m3u8/);
  await scrollFeedTo(page, page.getByTestId('feed-stream-juniper'));
  await next;
  await expectPlaying(page.getByTestId('feed-player').locator('video'));
});

it('Feed cards: ends a preview, and takes back a follow from there that fails', async () => {
  // A limit of three seconds lets the preview run out within the test.
  await app.service.control('watch-limit', { seconds: 3 });
  const page = await openAs('plain_jane');
  const follow = page.getByTestId('watch-timer-timeout-follow');
  // Reads the button anew at each poll, since its text changes while the request is under way.
  const cardButton = () => page.getByTestId('feed-follow-orla').textContent();
  await follow.waitFor();
  await page.getByTestId('feed-player').waitFor({ state: 'detached' });
  await expectNoFindings(page);

  // Two failures are set for a single tap, and that tap has to use up both, or the second follow
  // below would fail as well.
  await app.service.control('next-answer', { operation: 'FollowUser', error: 'service error', times: 2 });
  // The new preview's bar and the snackbar go by themselves, so the page watches for them from before the tap.
  await Promise.all([
    page.getByTestId('watch-timer-bar').waitFor(),
    snackbar(page, 'Something went wrong').waitFor(),
    follow.click(),
  ]);
  // The card must be back at its old text, whether or not it showed the follow for a moment.
  await expect.poll(cardButton).toBe('Follow');

  await follow.click();
  await expect.poll(cardButton).toBe('Following');
  await expect.poll(() => app.tracked(page, 'follow')).toContain('feed_preview_end');
});
