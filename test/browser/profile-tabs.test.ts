/*
 * Opens channel profiles in the app and checks their tabs: what Home shows, and how clips,
 * schedule and About behave when something fails or changes. `openProfile` starts a test on one
 * channel as the viewer "me" and hands out finders by test id; only the owner's test goes through
 * the app's start page instead. Failures are arranged through `next-answer` before the request
 * they should hit, and events are played once the page listens. Where something must be absent,
 * the tests first wait for a neighbour that loads with it or for its removal.
 */
import { expect, it } from 'vitest';
import { withApp } from './app';
import { expectAtRest } from './at-rest';
import { leaveAndReturn } from './away';
import { failUntilRetried } from './responses';
import { snackbar } from './snackbar';
import { webViewPageIn } from './web-view-page';

const app = withApp();

/** Makes one field of the coming responses fail, which must cost no more than itself. */
const failField = (operation: string, path: string) =>
  app.service.control('next-answer', { operation, path, error: 'timeout', times: 2 });

/**
 * `part('home-error')` finds the test id `channel-profile-home-error`, and `showTab('about')`
 * clicks `channel-profile-tabs-about`.
 */
async function openProfile(channel: string) {
  const page = await app.openAs('me', `/channel/${channel}`);
  const part = (name: string) => page.getByTestId(`channel-profile-${name}`);
  return { page, part, showTab: (id: string) => part(`tabs-${id}`).click() };
}

it('Profile: fills Home, and plays the live hero only while it is in view', async () => {
  app.service.control('recaps', {});
  // The title of the first recap fails, yet the recaps shelf is among those awaited below.
  failField('ChannelProfileRecaps', 'recaps.edges.0.node.title');
  const { page, part, showTab } = await openProfile('orla');
  for (const name of ['hero-trailer', 'clip_shelf', 'featured_shelf', 'category_shelf', 'recaps_shelf']) {
    await part(`home-${name}`).waitFor();
  }
  await part('home-streamer_shelf').getByText('Gravel Pit Racing').waitFor();
  const preview = part('live-hero').locator('video');
  // `attached` and `detached` tell whether the video element exists at all, so out of view the
  // preview must be removed and not just paused.
  await preview.waitFor({ state: 'attached' });
  await part('home-recaps_shelf').scrollIntoViewIfNeeded();
  await preview.waitFor({ state: 'detached' });
  // Puts the card just under the tab row, in the space that the expanded header took.
  const headerHeight = await part('header').evaluate((header) => header.clientHeight);
  // The function runs inside the page and can't see the test's variables, so the height is handed
  // over. A header of 200px scrolls the panel by 200.
  await part('home').evaluate((panel, top) => {
    panel.scrollTop = top;
  }, headerHeight);
  await preview.waitFor({ state: 'attached' });
  // Passed as a string because `vexoraHost` is a global of the page, unknown to the test's own
  // code. With the card in view, only the app being away can stop the preview now.
  await page.evaluate('vexoraHost.setDevice({ isAway: true })');
  await preview.waitFor({ state: 'detached' });
  await page.evaluate('vexoraHost.setDevice({ isAway: false })');
  await preview.waitFor({ state: 'attached' });

  await part('home-all-clips').click();
  await page.getByRole('tab', { name: 'Clips', selected: true }).waitFor();
  await showTab('home');
  await part('home-streamer-otto_pilot').waitFor();
});

it('Profile: keeps Home when one shelf fails, and offers a retry when all of it does', async () => {
  failUntilRetried(app, 'ChannelProfileHome');
  const { part } = await openProfile('orla');
  await part('home-error').waitFor();
  // Arranged between the error and the retry, so that the retry gets an answer in which just this
  // one shelf is broken.
  app.service.control('next-answer', {
    operation: 'ChannelProfileHome',
    path: 'user.videoShelves',
    error: 'timeout',
  });
  await part('home-error-retry').click();
  await part('home-category_shelf').waitFor();
  // A count doesn't wait. It is taken after another shelf has appeared, when a missing shelf is no
  // longer one that is still loading.
  expect(await part('home-featured_shelf').count()).toBe(0);
});

it('Profile: offers the missed clips of a suspended streak until it is saved', async () => {
  failField('SuspendedWatchStreaks', 'suspendedWatchStreaks.0.expiresAt');
  failField('ChannelProfileWatchStreakClips', 'user.clips.edges.0.node.title');
  const { part } = await openProfile('sable');
  await part('home-watch_streak_shelf').getByText('Save your 5-stream streak').waitFor();
  // The recovery is pushed once, so the page must be listening before it is played.
  await app.waitForListener('watch-streaks');
  app.service.control('play', { event: 'streak-recovered', channel: 'sable' });
  await part('home-watch_streak_shelf').waitFor({ state: 'detached' });
});

it('Profile: reminds of an offline channel’s next stream', async () => {
  const { page, part, showTab } = await openProfile('ferrywoman');
  await showTab('schedule');
  const stream = page.getByText('An evening with FerryWoman').first();
  await stream.click();
  await part('schedule-detail-remind').getByText('Remind me').click();
  await part('schedule-detail').waitFor({ state: 'detached' });
  // Setting the reminder closed the detail, so the stream is opened again to see that the reminder
  // was kept.
  await stream.click();
  await part('schedule-detail-remind').getByText('Reminder set').waitFor();
});

it('Profile: shows the empty states of a channel that never streamed', async () => {
  const { page, part, showTab } = await openProfile('plain_jane');
  await part('home-empty').waitFor();
  await showTab('about');
  await page.getByText('Tell me more!').waitFor();
  await showTab('schedule');
  await part('schedule-empty').waitFor();
});

it('Profile: stays on the chosen tab when one of its links is brought into view on the way', async () => {
  const { page, part, showTab } = await openProfile('orla');
  await showTab('about');
  const helpLink = page.getByRole('link', { name: 'the help pages' });
  // The position is compared at the end, so it is measured only after the tabs have stopped
  // moving.
  await expectAtRest(helpLink);
  const place = await helpLink.boundingBox();
  const element = await helpLink.elementHandle();
  await showTab('home');
  // Home lies at the left end of the pager. Waiting for 0 makes sure that the next move starts
  // from there and not from halfway.
  await expect.poll(() => part('pager').evaluate(({ scrollLeft }) => scrollLeft)).toBe(0);

  // Click and scroll happen in one call inside the page, since a round trip to the test could let
  // the move finish in between. The link's panel stops being inert while the pager is still on its
  // way, and that is when `scrollIntoView` interferes with it.
  await part('tabs-about').evaluate(async (tab, link) => {
    (tab as HTMLElement).click();
    while (link?.closest('[inert]')) await new Promise(requestAnimationFrame);
    link?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }, element);
  // The same box as before means that the pager came to rest on About and wasn't left between two
  // tabs.
  await expect.poll(() => helpLink.boundingBox()).toEqual(place);
});

it('Profile: opens the links of About but for purchases, and answers a prompt of the extension', async () => {
  const { page, part, showTab } = await openProfile('orla');
  await showTab('about');
  const helpLink = page.getByRole('link', { name: 'the help pages' });
  // The click is aimed at coordinates, and the tabs still move.
  await expectAtRest(helpLink);
  // Begins to wait before the click and is awaited after it, so the new page can't open unnoticed.
  const opened = page.context().waitForEvent('page');
  await helpLink.click();
  await (await opened).waitForURL('**/help');
  // The opened page has come to the front, and the rest of the test goes on in the first one.
  await page.bringToFront();
  await part('panel-900-3').getByText('Buy Zibs').waitFor();
  // The panel's text is there, but it must not lead anywhere as a link.
  expect(await part('panel-900-3').getByRole('link').count()).toBe(0);

  const extension = await webViewPageIn(part('extensions'));
  await extension
    .getByRole('button', { name: /identity/i })
    .first()
    .click();
  await page.getByTestId('extensions-prompts-identity').waitFor();
});

it('Profile: lists the channel’s clips once the viewer is logged out beside the clips they reacted to', async () => {
  const { page, part, showTab } = await openProfile('orla');
  await showTab('clips');
  // Leaves Clips on a filter that only makes sense for a logged-in viewer. After the logout that
  // filter disappears, and the tab must fall back to the channel's clips instead of staying empty.
  await part('clips-filter-reacted').click();
  await page.getByText('Clips that you react to will show up here.').waitFor();
  // Answers the request of the Videos tab as unauthorized, so opening that tab is what logs the
  // viewer out.
  app.service.control('next-answer', {
    operation: 'ChannelProfileVideos',
    status: 401,
    times: 2,
    error: 'unauthorized',
  });
  await showTab('videos');
  await part('clips-filter-reacted').waitFor({ state: 'detached' });
  await showTab('clips');
  await page
    .getByTestId(/^clip-tile-/)
    .first()
    .waitFor();
});

it('Profile: shows the schedule in the phone’s time zone, which a flight changes', async () => {
  const { page, part, showTab } = await openProfile('orla');
  const devtools = await page.context().newCDPSession(page);
  await showTab('schedule');
  // These zones are 5:30 and 5:45 ahead of UTC, so a stream on the full hour shows its zone in the
  // minutes: 18:00 UTC reads 11:30 PM in the first and 11:45 PM in the second.
  for (const [timezoneId, minutes] of [
    ['Asia/Kolkata', 30],
    ['Asia/Kathmandu', 45],
  ] as const) {
    await devtools.send('Emulation.setTimezoneOverride', { timezoneId });
    // The zone changes under a page that stays open, and the app then leaves and returns with the
    // new one in force.
    await leaveAndReturn(page);
    await part('schedule')
      .getByText(new RegExp(`^\\d+:${minutes} [AP]M – `))
      .first()
      .waitFor();
  }
});

it('Profile: shows both details of the schedule, and no cancelled stream', async () => {
  const { page, part, showTab } = await openProfile('orla');
  await showTab('schedule');
  const segments = page.getByTestId(/^channel-profile-schedule-segment-/);
  await segments.first().click();
  await part('schedule-detail').getByText('Upcoming Stream').waitFor();
  await part('schedule-detail-done').click();
  await part('schedule-detail').waitFor({ state: 'detached' });
  expect(await segments.count()).toBe(4);

  // Cancelled after the schedule was loaded, so the stream is still listed and can be opened.
  // Asking for a reminder is what brings the cancellation to light, and the list goes from four
  // streams to three.
  app.service.control('cancel-stream', { channel: 'orla' });
  await segments.first().click();
  await part('schedule-detail-remind').click();
  await snackbar(page, 'This stream has been cancelled.').waitFor();
  await part('schedule-detail').waitFor({ state: 'detached' });
  expect(await segments.count()).toBe(3);

  // A video in the schedule opens the other kind of detail, which offers to watch instead of to be
  // reminded.
  await page
    .getByTestId(/^channel-profile-schedule-video-9/)
    .first()
    .click();
  await part('schedule-detail-watch').waitFor();
});

it('Profile: prompts the owner, and keeps the messaging card dismissed', async () => {
  // Flags, recaps and drops are set up before the app opens, so they are there for the first load
  // of the profile.
  app.service.control('set-flags', { 'shouts-phase1d-rollout': true });
  app.service.control('recaps', { channels: ['juniper'] });
  app.service.control('drops', { channel: 'orla' });
  app.service.control('drops-watch', { channel: 'orla', user: 'orla', minutes: 20 });
  // One field of the drops fails, and the drops shelf awaited below has to appear all the same.
  failField('ChannelProfileDrops', 'currentUser.inventory.gameEventDrops');
  // The recap prompt needs the host's composer, so this goes through the shell.
  const page = await app.openAs('orla', '/');
  const part = (name: string) => page.getByTestId(`channel-profile-${name}`);
  const openOwnProfile = () => page.getByText('Profile', { exact: true }).click();
  await openOwnProfile();
  await part('home-messaging-dismiss').click();
  await part('home-creator_messaging').waitFor({ state: 'detached' });
  await page.reload();
  // The reload ends up in the shell again, so the profile has to be opened a second time.
  await openOwnProfile();
  await part('home-drops_shelf').waitFor();
  await part('home-recap-prompt').waitFor();
  // Checked after the drops shelf and the recap prompt have come up, when Home is filled and the
  // dismissed card would be showing.
  expect(await part('home-creator_messaging').count()).toBe(0);
  await part('home-recap-prompt').click();
  await page.getByText('Recap this stream').waitFor();
});
