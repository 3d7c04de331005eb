/*
 * Tests the Following tab: its live, video and offline sections, their sorting, and how they keep
 * up with follows, blocks, renames and streams that change elsewhere. The tests change the
 * service's world, through its control calls or directly, and then look at what the page makes of
 * it. Several of them reverse a stream or a rename at their end, because all share one app. Where
 * a list has to grow old, a test installs a fake clock on another path before the app loads, and
 * moves it forward. The page's requests are collected to check how often the tab reads something.
 */
import { EventEmitter, once } from 'node:events';
import type { Page } from 'playwright-core';
import { beforeAll, expect, it } from 'vitest';
import { setStreak } from '../../service/domains/watch-streaks/state';
import { requireChannel, requireUser } from '../../service/world';
import { withApp } from './app';
import { pressControl } from './player-controls';
import { failUntilRetried, responseTo } from './responses';

const app = withApp();
const OFFLINE_QUERY = 'MwebFollowedOfflineChannelsQuery';
const SECTIONS_QUERY = 'MwebFollowingTabSections';
const FURTHER_LIVE_QUERY = 'MwebFollowingFurtherLiveChannels';

/**
 * The bodies of requests sent since the last openFollowing. Tests that open their page in another
 * way can't rely on countRequests.
 */
let requests: string[] = [];

// The tests here use the sort button, which this flag turns on for all of them.
beforeAll(async () => {
  await app.service.control('set-flags', { 'pemmaro-following-live-now-sort': true });
});

/** Opens the tab. Its offline follows aren't read before `holdsOffline` resolves. */
async function openFollowing(login: string | null, holdsOffline?: Promise<unknown>): Promise<Page> {
  const page = await (login ? app.openAs(login, '/') : app.open('/'));
  if (holdsOffline) {
    // The route is set before the tab is clicked, so even the first offline query waits. Once the
    // promise has resolved, later queries pass without delay.
    await page.route('**/gql', async (route) => {
      if (route.request().postData()?.includes(OFFLINE_QUERY)) await holdsOffline;
      await route.continue();
    });
  }
  // Emptied between the app's own start and the click on the tab, so the counts leave out what the
  // start requested before.
  requests = [];
  page.on('request', (request) => requests.push(request.postData() ?? ''));
  await page.getByRole('tab', { name: 'Following' }).click();
  return page;
}

/** Sends a mutation as another device of this viewer would. */
async function follow(login: string, targetLogin: string): Promise<void> {
  const targetID = app.service.context.world.userByLogin(targetLogin)?.id;
  // Goes out from the test's process, not from the page, so the app isn't told and has to find the
  // follow by reading again.
  await fetch(`${app.service.origin}/gql`, {
    method: 'POST',
    headers: { authorization: `OAuth ${login}-token`, 'content-type': 'application/json' },
    body: JSON.stringify({
      query: `mutation { followUser(input: { targetID: "${targetID}" }) { error { code } } }`,
    }),
  });
}

/**
 * Splitting at a text that occurs twice gives three pieces, hence the minus one. Operations
 * batched into one request are counted one by one.
 */
const countRequests = (name: string) => requests.join().split(`"operationName":"${name}"`).length - 1;

const liveLogins = (page: Page) =>
  page
    .locator('[data-testid^="following-title-"]')
    .evaluateAll((titles) =>
      titles.map((title) => title.getAttribute('data-testid')?.replace('following-title-', '')),
    );

/**
 * The browser limits the position to the end of the list, so a large number means the bottom. void
 * keeps the list element from being returned to the test.
 */
const scrollTo = (page: Page, top: number) =>
  page.getByTestId('following-list').evaluate((list, to) => void Object.assign(list, { scrollTop: to }), top);

async function pull(page: Page): Promise<void> {
  // The list is there before its tab is shown. A drag would still reach the other tab's.
  await page.getByTestId('following-list').click({ trial: true });
  await page.mouse.move(200, 300);
  await page.mouse.down();
  // Drags 320 pixels down in twelve moves of about 27 each, so that the page sees a gesture and
  // not a single jump.
  await page.mouse.move(200, 620, { steps: 12 });
  await page.mouse.up();
}

it('Following: sorts the live channels, and keeps them through a failed refresh', async () => {
  const page = await openFollowing('me');
  await expect.poll(() => liveLogins(page)).toContain('juniper');
  const recommended = await liveLogins(page);
  await page.getByTestId('following-live-sort-button').click();
  await page.getByTestId('following-live-sort-option-viewerCount').click();
  const { world } = app.service.context;
  // Takes the order of liveChannels as the one by viewers, and keeps the channels that the tab has
  // listed.
  const mostWatched = world.liveChannels().flatMap(({ login }) => (recommended.includes(login) ? login : []));
  // If both orders were the same, the check after this one would pass without any sorting.
  expect(recommended).not.toEqual(mostWatched);
  await expect.poll(() => liveLogins(page)).toEqual(mostWatched);

  const before = countRequests(SECTIONS_QUERY);
  const storiesBefore = countRequests('StoryShelfPreviews');
  // One answer fails, and the pull must cause exactly one more request for the sections. The
  // stories are read again in the same pull.
  await app.service.control('next-answer', { operation: SECTIONS_QUERY, error: 'service error' });
  await pull(page);
  await expect.poll(() => countRequests(SECTIONS_QUERY)).toBe(before + 1);
  await expect.poll(() => countRequests('StoryShelfPreviews')).toBeGreaterThan(storiesBefore);
  // The list is compared once the refresh is over. Earlier, it would still show the old channels
  // whatever the failure did to them.
  await page.getByTestId('pull-to-refresh').getByRole('progressbar').waitFor({ state: 'detached' });
  expect(await liveLogins(page)).toContain('juniper');
});

it('Following: puts watch streaks first, unless the viewer sorts by viewers', async () => {
  await app.service.control('set-flags', {
    pemmaro_ws_following_prioritization: true,
    'ws-following-tab-prioritization': 'treatment',
  });
  const page = await openFollowing('me');
  // With the flags on, marlow is among the first three in the default order. Sorting by viewers
  // has to move it out of them, which shows that the viewer's choice outweighs the streak.
  await expect.poll(async () => (await liveLogins(page)).slice(0, 3)).toEqual(['orla', 'sable', 'marlow']);
  await page.getByTestId('following-live-sort-button').click();
  await page.getByTestId('following-live-sort-option-viewerCount').click();
  await expect.poll(async () => (await liveLogins(page)).slice(0, 3)).not.toContain('marlow');
  await app.service.control('set-flags', { pemmaro_ws_following_prioritization: false });
});

it('Following: moves channels that have gone live or offline since, and shows how far a video was watched', async () => {
  // Serves as a gate: once() listens right away, and its promise holds back the offline query
  // until the event is emitted.
  const steps = new EventEmitter();
  const page = await openFollowing('me', once(steps, 'changed'));
  await page.getByTestId('following-title-orla').waitFor();
  await page.getByTestId('following-live-sort-button').click();
  await page.getByTestId('following-live-sort-option-viewerCount').click();
  await expect.poll(async () => (await liveLogins(page))[0]).toBe('orla');
  // Both changes fall between the reading of the live channels and that of the offline ones. The
  // tab thus gets two answers that disagree about ferrywoman and pax, and must settle each channel
  // in one section.
  await app.service.control('stream-up', { login: 'ferrywoman' });
  await app.service.control('stream-down', { login: 'pax' });
  steps.emit('changed');
  await scrollTo(page, 5000);
  // Waiting for pax shows that the offline section has been read. Without that, the absence of
  // ferrywoman would prove nothing.
  await page.getByTestId('following-offline-pax').waitFor();
  expect(await page.getByTestId('following-offline-ferrywoman').count()).toBe(0);
  await scrollTo(page, 0);
  // The channel with the most viewers of all.
  await expect.poll(async () => (await liveLogins(page)).slice(0, 2)).toEqual(['ferrywoman', 'orla']);
  expect(await page.getByTestId('following-title-pax').count()).toBe(0);
  // Puts both streams back as they were for the tests that follow.
  await app.service.control('stream-down', { login: 'ferrywoman' });
  await app.service.control('stream-up', { login: 'pax' });

  const progress = () => page.getByTestId('following-vod-mabel-progress').innerHTML();
  const before = await progress();
  await page.getByTestId('following-vod-mabel').click();
  const player = page.locator('[data-surface="VideoPlayer"]');
  // Playing from the start couldn't get this far within the poll, so the video must have begun at
  // the stored position.
  await expect
    .poll(() => player.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime))
    .toBeGreaterThan(750);
  // Changes the stored position while the player is open. Closing it must make the tab read the
  // progress again, and the bar's markup then differs from before.
  await app.service.control('leave-video', { login: 'me', channel: 'mabel', position: 3000 });
  await player.getByRole('button', { name: 'Close' }).click();
  await expect.poll(progress).not.toBe(before);
});

it('Following: lists who has gone live while the viewer was in a theatre', async () => {
  const page = await app.openAs('me', '/appeals');
  // Before the app loads: the installed clock can't clear timers that were set without it.
  await page.clock.install();
  await page.goto(`${app.service.origin}/`);
  await page.getByRole('tab', { name: 'Following' }).click();
  await page.getByTestId('following-title-orla').click();
  await page.getByTestId('theatre-player').waitFor();
  app.service.control('stream-up', { login: 'ferrywoman' });
  // Six minutes pass for the page at once, which makes the list that it read earlier old without a
  // real wait.
  await page.clock.fastForward('06:00');
  await pressControl(page, 'player-controls-minimize');
  await page.getByTestId('following-title-ferrywoman').waitFor({ timeout: 15_000 });
  app.service.control('stream-down', { login: 'ferrywoman' });
});

it('Following: names a channel by its new login, once the viewer returns from not finding it by the former one', async () => {
  const page = await openFollowing('me');
  const pax = page.getByTestId('following-title-pax');
  await pax.waitFor();
  // The tab has already read the former login, so the click below asks for a channel that no
  // longer exists under it. Going back has to bring the new one.
  app.service.control('rename', { login: 'pax', to: 'Pax_Two' });
  await pax.click();
  await page.getByRole('button', { name: 'Go back' }).click();
  // Test ids hold the login in lower case, so Pax_Two is looked up as pax_two.
  await page.getByTestId('following-title-pax_two').waitFor();
  app.service.control('rename', { login: 'pax_two', to: 'Pax' });
});

it('Following: a tap opens no channel that moves there when the viewer is back from a theatre', async () => {
  const page = await app.openAs('me', '/appeals');
  await page.clock.install();
  await page.goto(`${app.service.origin}/`);
  await page.getByRole('tab', { name: 'Following' }).click();
  const sable = page.getByTestId('following-title-sable');
  await sable.click({ trial: true });
  // Remembers where sable's row is before the list changes. expect.fail throws, so the place is
  // never null afterwards.
  const place = (await sable.boundingBox()) ?? expect.fail('nothing to aim at');
  await page.getByTestId('following-title-orla').click();
  await page.getByTestId('theatre-player').waitFor();
  // The loss of juniper's row shifts others, so a different channel can come to lie where sable
  // was.
  app.service.control('stream-down', { login: 'juniper' });
  await page.clock.fastForward('06:00');
  // In the page, to be as fast as a finger.
  const tapped = page.evaluate(async ({ x, y }) => {
    while (document.querySelector('[data-testid=following-title-juniper]'))
      await new Promise(requestAnimationFrame);
    // The tap lands five pixels inside the corner where sable's row was. Its events are sent in
    // the same step that finds juniper gone, which leaves the app no time in between.
    const hit = document.elementFromPoint(x + 5, y + 5);
    for (const type of ['mousedown', 'mouseup', 'click'])
      hit?.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true, view: window }));
    const unmoved = document.querySelector('[data-testid=following-title-orla]');
    const { left = 0, top = 0 } = unmoved?.getBoundingClientRect() ?? {};
    // Shows that the list was uncovered at that moment: what lies at the corner of orla's row
    // belongs to the row. A missing row gives undefined, which fails the check as well.
    return unmoved?.contains(document.elementFromPoint(left + 5, top + 5));
  }, place);
  await pressControl(page, 'player-controls-minimize');
  expect(await tapped).toBe(true);
  // A proper click afterwards must open sable, so the list takes taps again and the earlier one
  // has led nowhere.
  await sable.click();
  await page.getByText("Welcome to sable's chat room").waitFor();
  app.service.control('stream-up', { login: 'juniper' });
});

it('Following: soon looks again for somebody live where nobody was', async () => {
  // Gives noor a channel that is offline, so the tab says that nobody is live and not that nobody
  // is followed.
  await follow('noor', 'mabel');
  const page = await app.openAs('noor', '/appeals');
  await page.clock.install();
  await page.goto(`${app.service.origin}/`);
  await page.getByRole('tab', { name: 'Following' }).click();
  await page.getByText('Nobody you follow is live').waitFor();
  // The name is matched exactly, as a plain name would also match a longer one that contains it.
  // Leaving the tab makes the later click a return to it.
  await page.getByRole('tab', { name: 'Live', exact: true }).click();
  app.service.control('stream-up', { login: 'mabel' });
  // Half a minute must be enough here, while the tests with a filled list let six minutes pass.
  await page.clock.fastForward('00:30');
  await page.getByRole('tab', { name: 'Following' }).click();
  await page.getByTestId('following-title-mabel').waitFor({ timeout: 15_000 });
  app.service.control('stream-down', { login: 'mabel' });
});

it('Following: moves a channel that went live out of the offline section on a pull', async () => {
  const page = await openFollowing('me');
  await page.getByTestId('following-title-orla').waitFor();
  // Happens after the live list has been shown, so the tab learns of it through the pull.
  await app.service.control('stream-up', { login: 'mabel' });
  await pull(page);
  await page.getByTestId('following-mod-mabel').waitFor();
  await scrollTo(page, 5000);
  // Another offline channel has to be there first, or the count of zero for mabel could come from
  // a section that hasn't loaded.
  await page.getByTestId('following-offline-ferrywoman').waitFor();
  expect(await page.getByTestId('following-offline-mabel').count()).toBe(0);
});

it('Following: a channel that the viewer blocks leaves every section', async () => {
  const page = await openFollowing('me');
  // Each of the three channels is seen in its section before the block, so their later absence is
  // due to it.
  await page.getByTestId('following-mod-marlow').waitFor();
  await page.getByTestId('following-vod-mabel').waitFor();
  await scrollTo(page, 5000);
  await page.getByTestId('following-offline-ferrywoman').waitFor();

  const { world } = app.service.context;
  const blockedUsers = ['marlow', 'mabel', 'ferrywoman'].map((login) => requireUser(world, login));
  // Sets the block in the service's world, past its API. The page knows nothing of it until the
  // event below tells it.
  Object.assign(requireUser(world, 'me'), { blockedUsers });
  await page.evaluate(() => window.vexoraHost.emit('blockedUsersChanged'));
  // One pattern covers the three logins in four kinds of row, so a channel can't slip into another
  // section.
  const rows = page.getByTestId(/^following-(title|mod|vod|offline)-(marlow|mabel|ferrywoman)$/);
  await expect.poll(() => rows.count()).toBe(0);
  // The first count was taken at the bottom of the list. This one covers the rows at its top.
  await scrollTo(page, 0);
  await page.getByTestId('following-title-orla').waitFor();
  expect(await rows.count()).toBe(0);
});

it('Following: reads the offline follows only when their section is near, and renders a window of them', async () => {
  // Twenty live channels fill the top of the list, which keeps the offline section out of reach
  // until the viewer scrolls.
  for (const { login } of app.service.context.world.liveChannels().slice(0, 20)) await follow('ada', login);
  await app.service.control('follow-many', { login: 'ada', count: 250 });
  const deleted = requireUser(app.service.context.world, 'quiet_249');
  // This account comes without its login and name. The last check of the test makes sure that it
  // leaves no blank row.
  Object.assign(deleted, { lacks: ['login', 'displayName'] });
  const page = await openFollowing('ada');
  await page.getByTestId('following-live-header').waitFor();
  await page.getByTestId('following-title-orla').waitFor();
  expect(countRequests(OFFLINE_QUERY)).toBe(0);

  await expect
    .poll(async () => {
      // Repeated in each round, because every further page makes the list longer and moves its end
      // down.
      await scrollTo(page, 50_000);
      return page.getByTestId('following-offline-quiet_250').count();
    })
    .toBe(1);
  // The 250 follows arrive in three reads. Fewer than 50 rows exist at once, so those out of view
  // aren't kept in the page.
  expect(countRequests(OFFLINE_QUERY)).toBe(3);
  const rows = page.getByTestId('following-offline').getByRole('button');
  expect(await rows.count()).toBeLessThan(50);
  // Finds rows without a single letter or digit, which is how the nameless account would show up.
  expect(await rows.filter({ hasNotText: /\w/ }).count()).toBe(0);
});

it('Following: a tap opens no offline channel that moves there as more of them load', async () => {
  app.service.control('stream-down', { login: 'mabel' });
  app.service.control('follow-many', { login: 'mira', count: 120 });
  await follow('mira', 'mabel');
  let release = () => {};
  // The function given to a promise runs at once, so release is already the real one when it is
  // called further down.
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  const page = await app.openAs('mira', '/');
  await page.route('**/gql', async (route) => {
    // A request with a cursor asks for a further page. Holding it back leaves the first page on
    // screen long enough to measure a row.
    if (/"after":"/.test(route.request().postData() ?? '')) await released;
    await route.continue();
  });
  await page.getByRole('tab', { name: 'Following' }).click();
  const first = page.getByTestId('following-offline').getByRole('button').first();
  await first.click({ trial: true });
  // Taken while mabel isn't listed. Her arrival pushes this row down, and the tap goes to the
  // place where it was.
  const place = (await first.boundingBox()) ?? expect.fail('nothing to aim at');
  // In the page, to come before any timer. Mabel was live last, and comes first.
  const tapped = page.evaluate(async ({ x, y }) => {
    const isListed = () => document.querySelector('[data-testid=following-offline-mabel]');
    await new Promise<void>((resolve) => {
      // An observer is called right after the change to the page, before the browser gets to any
      // timer. The tap therefore comes at the earliest moment when mabel's row could be hit.
      const observer = new MutationObserver(() => isListed() && resolve());
      observer.observe(document.body, { childList: true, subtree: true });
    });
    const hit = document.elementFromPoint(x + 20, y + 20);
    for (const type of ['mousedown', 'mouseup', 'click'])
      hit?.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true, view: window }));
  }, place);
  // The watcher in the page was started first, so the change that this sets off is observed.
  release();
  await tapped;
  // No profile covers the list.
  await first.click();
  await page.getByTestId('channel-profile-screen').waitFor();
});

it('Following: only a viewer without follows gets the empty state; offline follows get a notice', async () => {
  const page = await openFollowing('plain_jane');
  await page.getByTestId('following-speech-bubble').waitFor();
  // The viewer pulls when the service has long registered this follow.
  app.service.control('read-lag', { ms: 0 });
  await follow('plain_jane', 'ferrywoman');
  await pull(page);
  // One offline follow is enough to replace the empty state with a notice that nobody is live.
  await page.getByTestId('following-nobody-live').waitFor();
  const row = page.getByTestId('following-offline-ferrywoman');
  // A press of 800 milliseconds counts as a long one and opens the channel's menu instead of its
  // profile.
  await row.click({ delay: 800 });
  await page.getByTestId('following-channel-menu-unfollow').click();
  // Unfollowing the one channel leads back to the empty state, without a pull.
  await page.getByTestId('following-empty').waitFor();

  // Another screen has its own cache, and reports the follow to this one before the service has registered it.
  app.service.control('read-lag', { ms: 1000 });
  await follow('plain_jane', 'ferrywoman');
  const { world } = app.service.context;
  // The ids come in the order of the logins: the viewer first, then the channel.
  const [viewerId, channelId] = ['plain_jane', 'ferrywoman'].map((login) => world.userByLogin(login)?.id);
  await page.evaluate((change) => window.vexoraHost.emit('followsChanged', { changes: [change] }), {
    viewerId,
    channelId,
    revision: 1,
  });
  // The row has to appear from the event, although reads of the service lag a second behind.
  await row.waitFor();
});

it('Following: an unfollowed channel stays away, though the service still says that it is followed', async () => {
  const page = await openFollowing('me');
  await page.getByRole('tab', { name: 'Live' }).click();
  const button = page.getByTestId('feed-follow-tamsin');
  // Listens before the click, so that a quick answer can't be missed.
  const known = responseTo(page, 'UserFollowState');
  await button.click();
  await known;
  await page.getByRole('tab', { name: 'Following' }).click();
  const row = page.getByTestId('following-channel-tamsin');
  // From here on, reads are a second behind, so the one after the unfollow still reports a follow.
  app.service.control('read-lag', { ms: 1000 });
  await row.click({ delay: 800 });
  const reread = responseTo(page, 'UserFollowState');
  await page.getByTestId('following-channel-menu-unfollow').click();
  // Waits for the whole outdated answer, and the pause below gives the page time to act on it.
  // Checked sooner, the test would pass before the answer could do harm.
  await (await reread).finished();
  await page.waitForTimeout(200);
  // The card in the Live tab and the row in this one must agree, as both show the same follow.
  expect([await button.textContent(), await row.count()]).toEqual(['Follow', 0]);
});

it('Following: invites a signed-out viewer to log in, and retries a failed first load', async () => {
  const page = await openFollowing(null);
  await page.getByTestId('following-signed-out').waitFor();
  // Set before the sign-in, so that the first load for this viewer is the one that fails.
  failUntilRetried(app, SECTIONS_QUERY);
  await page.evaluate(() => window.vexoraHost.signIn('me'));
  // The attached state accepts an element that is in the page but can't be seen.
  await page.getByTestId('story-orla').waitFor({ state: 'attached' });
  await page.getByRole('tab', { name: 'Following' }).click();
  await page.getByTestId('following-error-retry').click();
  await page.getByTestId('following-title-orla').waitFor();
});

it('Following: lists a channel followed in the theatre, without a pull; so does the card, though the answer is late', async () => {
  const page = await openFollowing('ben');
  await page.getByTestId('following-empty').waitFor();
  await page.getByRole('tab', { name: 'Live' }).click();
  await page.getByTestId('feed-stream-orla').click({ position: { x: 190, y: 100 } });
  // The answer to the follow takes longer than the way back, so the card has to change while it is
  // pending or once it comes.
  app.service.control('next-answer', { operation: 'FollowUser', delay: 1500 });
  await page.getByTestId('support-follow').click();
  await page.goBack();
  await expect.poll(() => page.getByTestId('feed-follow-orla').textContent()).toBe('Following');
  // The tab doesn't go back to saying that the viewer follows nobody.
  for (const operation of [SECTIONS_QUERY, OFFLINE_QUERY]) {
    // Both queries fail twice. The tab must show an error in that time, not the empty state, and
    // then list orla without a click on retry.
    app.service.control('next-answer', { operation, error: 'service error', times: 2 });
  }
  await page.getByRole('tab', { name: 'Following' }).click();
  await page.getByTestId('following-error').waitFor();
  await page.getByTestId('following-title-orla').waitFor();
});

it('Following: lists every live channel of a viewer who follows hundreds', async () => {
  await app.service.control('real-data', { login: 'ada', channel: 'orla' });
  await app.service.control('set-flags', {
    pemmaro_ws_following_prioritization: true,
    'ws-following-tab-prioritization': 'treatment',
  });
  const { world } = app.service.context;
  const followed = [...(world.follows.get(requireUser(world, 'ada').id)?.keys() ?? [])];
  // Keeps the followed channels that have a stream, in the order of the follows. The last one
  // stands for the end of the list.
  const live = followed.flatMap((id) => (world.users.get(id)?.stream ? world.users.get(id)?.login : []));
  // A streak doesn't take a channel of a further page to the top: all rows would move under a viewer who scrolls.
  setStreak(world, requireUser(world, 'ada'), requireChannel(world, live.at(-1)), 5);
  const page = await openFollowing('ada');
  await page.getByTestId('following-live-header').waitFor();
  expect(countRequests(FURTHER_LIVE_QUERY)).toBe(0);
  let top = 0;
  await expect
    .poll(async () => {
      // Moves down in steps of 3000, so that the list can load a further page before the next
      // step. It ends when the last row is the last live channel.
      top += 3000;
      await scrollTo(page, top);
      return (await liveLogins(page)).at(-1);
    })
    .toBe(live.at(-1));
  // The first hundred come with the sections, and each further request brings up to a hundred. For
  // 250 live channels that makes 3 minus 1, so two requests, and none for a hundred or fewer.
  expect(countRequests(FURTHER_LIVE_QUERY)).toBe(Math.ceil(live.length / 100) - 1);
});
