import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { uploadAnalytics } from './analytics';
import { withApp } from './app';
import { SIZES } from './browser';
import { pressControl, pressInMiniPlayer } from './player-controls';
import { expectPlaying } from './playing';
import { responseTo } from './responses';
import { snackbar } from './snackbar';

const app = withApp();

interface Reported {
  name: string;
  details: Record<string, string | number | undefined>;
}

const recordsOf = (kind: string, name?: string) =>
  app.service.control('records', { kind, name }) as Reported[];
const setAway = (page: Page, isAway: boolean) =>
  page.evaluate((isAway) => window.vexoraHost.setDevice({ isAway }), isAway);

it('Evening: what was reported is what happened', async () => {
  app.service.control('ads', { on: true });
  app.service.control('feed-ads', { next: ['html', 'picture'] });
  const page = await app.openAs('me', '/appeals');
  // Before the app loads: the installed clock can't clear timers that were set without it.
  await page.clock.install();
  await page.goto(`${app.service.origin}/`);
  const live = page.getByTestId('feed-live');
  const feedVideo = live.getByTestId('feed-player').locator('video').first();
  const theatreVideo = page.locator('[data-surface="VexoraRNTheatre"] video');

  // An ad in the feed, a look at another tab, and the same place again.
  const ad = live.getByTestId('feed-ad-display').first();
  const lookAtAd = () => ad.evaluate((row) => row.scrollIntoView({ block: 'center' }));
  await expect.poll(() => lookAtAd().then(() => recordsOf('ad', 'pixel').length)).toBe(1);
  await page.getByRole('tab', { name: 'Clips' }).click();
  await expectPlaying(page.getByTestId('feed-clips').locator('video').first());
  await page.getByRole('tab', { name: 'Live' }).click();
  await expect.poll(async () => (await live.boundingBox())?.x).toBe(0);
  await lookAtAd();
  await ad.getByText('Lumo Tea').first().waitFor();
  // Longer than the dwell, in which a second count would come.
  await page.waitForTimeout(5000);

  // A channel with an ad break, in which the phone turns.
  await live.getByTestId('feed-stream-orla').click({ position: { x: 100, y: 60 } });
  await expectPlaying(theatreVideo);
  app.service.control('ad-break', { login: 'orla', seconds: 20, ads: 2 });
  await page.getByText(/Ad 1 of 2/).waitFor();
  await page.setViewportSize(SIZES.landscape);
  await page.getByText(/Ad 2 of 2/).waitFor();
  await page.setViewportSize(SIZES.portrait);
  await expect.poll(() => recordsOf('ad', 'video_ad_pod_complete').length).toBe(1);

  // The feed, with the channel in the mini player; then a subscription in the theatre.
  await pressControl(page, 'player-controls-minimize');
  await page.getByTestId('mini-player-tap-layer').waitFor();
  await pressInMiniPlayer(page, 'expand');
  await page.getByTestId('support-subscribe').click();
  await page.getByTestId('subscription-card-1').click();
  await page.getByRole('button', { name: 'Buy', exact: true }).click();
  await snackbar(page, 'Subscribed to Orla').waitFor();
  await pressControl(page, 'player-controls-minimize');
  await pressInMiniPlayer(page, 'close');
  await expectPlaying(feedVideo);

  // Six minutes away from the app, after which the feed loads anew.
  await setAway(page, true);
  await page.clock.fastForward('06:00');
  const reload = responseTo(page, 'MwebVerticalFeedItems');
  await setAway(page, false);
  await reload;
  await expectPlaying(feedVideo);

  // The service ends the login, and somebody else logs in.
  app.service.control('next-answer', {
    operation: 'UnfollowUser',
    status: 401,
    times: 2,
    error: 'unauthorized',
  });
  await live.getByTestId('feed-follow-orla').click();
  await page.getByRole('button', { name: 'Yes, unfollow' }).click();
  // The viewer follows Pax, nobody doesn't.
  await live.getByRole('button', { name: 'Follow Pax' }).click();
  const ada = page.getByRole('button', { name: /^ada/ });
  await ada.waitFor();
  await uploadAnalytics(page);
  await ada.click();
  await expectPlaying(feedVideo);
  await expect
    .poll(() => uploadAnalytics(page).then(() => recordsOf('analytics').map(({ details }) => details.login)))
    .toContain('ada');

  const events = recordsOf('analytics');
  const detailsOf = (name: string) =>
    events.filter((event) => event.name === name).map((event) => event.details);
  const count = (name: string, facts: Reported['details'] = {}) =>
    detailsOf(name).filter((details) => Object.entries(facts).every(([key, value]) => details[key] === value))
      .length;
  const inTheatre = { location: 'theater_mode', login: 'me' };
  expect
    .soft({
      adsInFeed: count('ad_impression'),
      adsInStream: count('ad_client_impression', inTheatre),
      quartiles: count('ad_client_quartile', inTheatre),
      adBreaks: count('ad_pod_complete', inTheatre),
      // A video that is loaded again counts as a view, but names the first.
      views: count('video-play', { player: 'mobile_player', original_play_session_id: undefined }),
      waitsForChannel: count('benchmark_custom_event', { key: 'stream_metadata_ready' }),
      subscribeTaps: count('subscribe_button', inTheatre),
      subscriptions: count('subscription_purchase_result_mobile', inTheatre),
    })
    .toEqual({
      adsInFeed: 1,
      adsInStream: 2,
      quartiles: 8,
      adBreaks: 1,
      views: 1,
      waitsForChannel: 1,
      subscribeTaps: 1,
      subscriptions: 1,
    });

  // Each event names the page of its page session.
  const pages = new Map(detailsOf('pageview').map((view) => [view.page_session_id, String(view.location)]));
  const isOn = (location: string, page: string) => location.startsWith(page) || page.startsWith(location);
  // The theatre's video reports from the theatre even in the mini player, where the viewer is on the page below. On a busy
  // machine it can run dry or fail there.
  const strays = events.filter(
    ({ details }) =>
      details.player_size_mode !== 'mini' &&
      !isOn(String(details.location), pages.get(details.page_session_id) ?? 'no page'),
  );
  expect.soft(strays.map(({ name, details }) => `${name} ${details.location}`)).toEqual([]);

  // What a card begins, it ends: for the same viewer, on the same page.
  const displaysIn = (name: string) =>
    detailsOf(name)
      .map(
        ({ item_tracking_id, page_session_id, login }) => `${login} ${page_session_id} ${item_tracking_id}`,
      )
      .sort();
  expect.soft(displaysIn('item_display_end')).toEqual(displaysIn('item_display'));
  const returnedTo = detailsOf('pageview').findLast(({ login }) => login === 'me');
  const afterReturn = detailsOf('item_display').filter(
    ({ page_session_id }) => page_session_id === returnedTo?.page_session_id,
  );
  // The two cards on screen.
  expect.soft(afterReturn.map(({ item_position }) => item_position)).toEqual([0, 1]);

  const viewers = events.map(({ details }) => details.login || 'nobody');
  expect.soft(viewers.filter((viewer, at) => viewer !== viewers[at - 1])).toEqual(['me', 'nobody', 'ada']);
});
