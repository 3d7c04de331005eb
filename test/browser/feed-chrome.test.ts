/*
 * Tests what surrounds the feed's cards, such as the stories shelf, tabs, chips and followed
 * channels, and how the feed keeps its place. Most tests sign in through the host and then act as
 * a phone would: by touch, by turning the screen, or by host events. Positions are polled, because
 * most of them settle through an animation or a scroll. The tests share one service, so a test
 * that changes a stream puts it back, and the one that blocks a channel comes after those that
 * need it.
 */
import { EventEmitter, once } from 'node:events';
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { storiesOf } from '../../service/domains/stories';
import { createWorld } from '../../service/world';
import { withApp } from './app';
import { expectAtRest } from './at-rest';
import { leaveAndReturn } from './away';
import { SIZES } from './browser';

const app = withApp();

/**
 * Waits for the logged-out feed before it signs in, so each caller sees the change to the viewer's
 * own feed. The arm is set ahead of the page, and the shelf may be folded, so it only has to be
 * attached.
 */
async function openAs(login: string, arm = 'treatment', path = '/') {
  await app.service.control('set-flags', { 'pemmo-big-six': arm });
  const page = await app.open(path);
  await page.getByTestId('feed-stream-orla').waitFor();
  await page.evaluate(`vexoraHost.signIn('${login}')`);
  await page.getByTestId('stories-shelf').waitFor({ state: 'attached' });
  return page;
}

/**
 * Sends raw touch events through the browser's debugging protocol, as the wheel and the mouse make
 * no pull. A distance of 100 starts at y = 450 and moves 12.5 a step down to 550; a negative
 * distance moves up.
 */
async function swipe(page: Page, distance: number) {
  const touch = await page.context().newCDPSession(page);
  const at = (step: number) => [{ x: 200, y: 450 + (distance * step) / 8 }];
  await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0) });
  for (let step = 1; step <= 8; step++) {
    await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(step) });
  }
  await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

const topOf = async (page: Page, id: string) => (await page.getByTestId(id).boundingBox())?.y;
/**
 * Resolves only for a request made from now on, so callers start it together with the action that
 * should cause it.
 */
const feedRequest = (page: Page) =>
  page.waitForRequest((request) => !!request.postData()?.includes('"MwebVerticalFeedItems"'));
/**
 * Gives the shelf as one letter for each ring in page order, U for unseen and s for the rest, so
 * that one comparison checks order and state. Five unseen and two seen read as UUUUUss.
 */
const rings = (page: Page) =>
  page
    .locator('[data-testid^="story-ring"]')
    .evaluateAll((all) =>
      all.map((ring) => (ring.getAttribute('data-testid') === 'story-ring-unseen' ? 'U' : 's')).join(''),
    );

it('Feed: unfolds the stories shelf, refreshes on a further pull, and folds it', async () => {
  const page = await openAs('me');
  await expect.poll(() => rings(page)).toBe('UUUUUss');
  // The same gesture does two things: the first pull only unfolds the shelf, and a pull with the
  // shelf open, further below, refreshes the feed.
  await swipe(page, 100);
  await expect.poll(() => topOf(page, 'feed-tabs-row')).toBeGreaterThan(100);
  await expect.poll(() => topOf(page, 'stories-shelf')).toBe(0);

  // The id is taken from a world of the test's own and matches the service's because both are
  // built alike.
  const channelId = createWorld().userByLogin('orla')?.id;
  // The service isn't told of this view. The first ring must change from U to s by the host's
  // event alone.
  await page.evaluate(
    `vexoraHost.emit('storiesViewerClosed', { allStoriesViewed: true, channelId: '${channelId}' })`,
  );
  await expect.poll(() => rings(page)).toBe('sUUUUss');
  // The event names one creator of several, and the service may register a change after the host has told of it.
  await app.service.control('see-story', { login: 'me', creator: 'river_otis' });
  await expect.poll(() => rings(page)).toBe('sUUUsss');
  // Here the event comes before the change it tells of, so an answer fetched at once could still
  // lack the new story.
  await page.evaluate("vexoraHost.emit('storiesChanged')");
  await app.service.control('post-story', { login: 'orla' });
  await expect.poll(() => rings(page)).toBe('UUUUsss');

  await Promise.all([feedRequest(page), swipe(page, 160)]);
  await page.getByTestId('feed-stream-orla').waitFor();
  await swipe(page, -100);
  // The tabs are back at the very top only when the shelf has folded completely.
  await expect.poll(() => topOf(page, 'feed-tabs-row')).toBe(0);
});

it('Feed: has no shelf when logged out, where a pull refreshes', async () => {
  const page = await app.open('/');
  await page.getByTestId('feed-stream-orla').waitFor();
  expect(await page.getByTestId('collapsed-stories').count()).toBe(0);
  // Scrolling can also request the feed, but with a cursor to go on from. A refresh has no text
  // there, so a request with one is passed over, as is one for another tab.
  const [request] = await Promise.all([
    page.waitForRequest(
      (other) =>
        /"MwebVerticalFeedItems".*"feedLocation":"LIVE"/.test(other.postData() ?? '') &&
        !other.postData()?.includes('"fallbackCursor":"'),
    ),
    swipe(page, 200),
  ]);
  expect(request.method()).toBe('POST');
});

it('Feed: keeps each tab’s chip, hides the band on a scroll down, and reloads stale feeds', async () => {
  const page = await app.open('/');
  const chip = (id: string) => page.getByTestId(`subfeed-chip-${id}`);
  await chip('live-creative').tap();
  await page.getByTestId('feed-stream-brio').waitFor({ state: 'attached' });
  await page.getByTestId('feed-stream-orla').waitFor({ state: 'detached' });
  await page.getByRole('tab', { name: 'Clips' }).tap();
  await chip('clips-7').tap();
  await page.getByTestId('feed-clips').getByTestId('feed-clip-channel-orla').first().waitFor();
  await page.getByRole('tab', { name: 'Live', exact: true }).tap();
  await expect.poll(() => chip('live-creative').getAttribute('aria-selected')).toBe('true');
  // Waits for the slide between the tabs to end, so that the wheel below lands on the live feed.
  await expect.poll(async () => (await page.getByTestId('feed-live').boundingBox())?.x).toBe(0);

  const band = page.getByTestId('feed-live').getByTestId('subfeed-chips-visibility');
  const opacity = () => band.evaluate((element) => getComputedStyle(element).opacity);
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, 400);
  await expect.poll(opacity).toBe('0');
  await page.mouse.wheel(0, -100);
  await expect.poll(opacity).toBe('1');

  // The clock jumps while the page is away, so the return finds a feed that is ten minutes old.
  // The braces keep the name now out of the page's global scope.
  await page.evaluate('vexoraHost.setDevice({ isAway: true })');
  await page.evaluate('{ const { now } = Date; Date.now = () => now() + 10 * 60_000 }');
  const [request] = await Promise.all([
    feedRequest(page),
    page.evaluate('vexoraHost.setDevice({ isAway: false })'),
  ]);
  // Reloading must keep the chosen chip, not fall back to the whole feed.
  expect(request.postData()).toContain('"collectionIDAllowlist":["creative"]');
  await page.getByTestId('feed-stream-brio').waitFor();
  // The whole feed was loaded before this one, and hidden meanwhile.
  await Promise.all([feedRequest(page), chip('live-all').tap()]);
});

it.each([
  ['treatment', 'feed-followed-channels'],
  ['bigsix_horizontal', 'feed-followed-channels'],
  ['subfeeds_row', 'feed-followed-channels-subfeed-row'],
])('Feed: opens a followed channel in the arm %s', async (arm, row) => {
  const page = await openAs('me', arm);
  await page.getByTestId(`${row}-card-juniper`).tap();
  // Looks inside the theatre's surface only, because a feed card can show the same title.
  await page.locator('[data-surface="VexoraRNTheatre"]').getByText('A very small forest').first().waitFor();
});

it('Feed: no longer lists a followed channel that the viewer has found offline', async () => {
  const page = await openAs('me', 'treatment');
  const card = page.getByTestId('feed-followed-channels-card-orla');
  await card.waitFor();
  await page.getByRole('tab', { name: 'Following' }).click();
  const row = page.getByTestId('following-channel-orla');
  await row.waitFor();
  // The row is clicked though its stream has just ended, so it's the visit itself that finds the
  // channel offline. Both lists must then drop it.
  app.service.control('stream-down', { login: 'orla' });
  await row.click();
  await page.getByRole('button', { name: 'Return to home' }).click();
  await row.waitFor({ state: 'detached' });
  await card.waitFor({ state: 'detached' });
  // The service outlives this test, and later ones wait for Orla's card again.
  app.service.control('stream-up', { login: 'orla' });
});

it('Feed: shows the stories that the host preloaded', async () => {
  const creator = {
    __typename: 'User',
    id: 'x',
    login: 'preloaded',
    displayName: 'Preloaded',
    profileImageURL: null,
  };
  const story = { __typename: 'Story', id: 's', creator };
  const previews = [{ __typename: 'StoryPreview', id: 'p', hasUnseenStory: true, story }];
  const preloadedFeed = JSON.stringify({
    currentUser: { __typename: 'User', id: createWorld().userByLogin('me')?.id },
    storyPreviewsWithOrder: { __typename: 'StoryPreviews', previews, hasNextPage: false, isFresh: true },
  });
  // The preload travels in the address, where URLSearchParams escapes the JSON. Its one creator is
  // made up here, so the story can't have come from the service.
  const page = await openAs('me', 'control', `/?${new URLSearchParams({ preloadedFeed })}`);
  await page.getByTestId('story-preloaded').waitFor({ state: 'attached' });
});

it("Feed: loads the viewer's own once the host's preload turns out to be a former viewer's", async () => {
  const page = await app.openAs('me', '/appeals');
  const { origin } = app.service;
  // Borrows a real answer of the service, so that the preload has every field a card reads.
  const [request] = await Promise.all([feedRequest(page), page.goto(origin)]);
  // The answer can be a single result or a batch of them. Wrapping and flattening makes a list of
  // both, and the first entry is taken.
  const [{ data }] = [await (await request.response())?.json()].flat();
  const [first] = data.feedItems.edges;
  // The made-up login marks the preloaded card, so it can be told from those that the service
  // sends.
  first.node.content.broadcaster.login = 'former';
  const currentUser = { __typename: 'User', id: createWorld().userByLogin('me')?.id };
  const preloadedFeed = JSON.stringify({ currentUser, feedItems: { ...data.feedItems, edges: [first] } });
  await page.goto(`${origin}/?${new URLSearchParams({ preloadedFeed })}`);
  await page.getByTestId('feed-stream-former').waitFor();
  // As on a phone, a login starts the feed with the same props again. The preload is there before the viewer's name.
  const shown = new EventEmitter();
  // Made before the route that awaits it, so the signal isn't lost if it comes before any request
  // does.
  const isShown = once(shown, 'former');
  // Holds back the answer on who is logged in until the former viewer's card has been seen.
  // Otherwise the name could arrive first and the case under test would not occur.
  await page.route('**/gql', async (route) => {
    if (route.request().postData()?.includes('"CurrentUser"')) await isShown;
    await route.continue();
  });
  // The login loads the page again, so the wait for that load has to start along with it.
  await Promise.all([page.waitForEvent('load'), page.evaluate("vexoraHost.signIn('ada')")]);
  await page.getByTestId('feed-stream-former').waitFor();
  shown.emit('former');
  await page.getByTestId('feed-stream-former').waitFor({ state: 'detached' });
  await page.getByTestId('feed-stream-orla').waitFor();
});

it('Feed: keeps the watched card after the phone has turned and turned back, and after a moment away', async () => {
  const page = await openAs('me');
  await page.getByTestId('feed-followed-channels-card-orla').waitFor();
  const player = page.getByTestId('feed-player');
  // There must be exactly one player, and its top must be that of the pax card. During a move from
  // card to card either can be wrong for a moment, so callers poll.
  const playsPax = async () =>
    (await player.count()) === 1 &&
    (await player.boundingBox())?.y === (await topOf(page, 'feed-stream-pax'));
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, 520);
  await expect.poll(playsPax).toBe(true);
  // Turns to landscape and back, and checks both times, as each turn lays out the feed anew.
  for (const size of [SIZES.landscape, SIZES.portrait]) {
    await page.setViewportSize(size);
    await expect.poll(() => topOf(page, 'feed-stream-pax')).toBeLessThan(200);
    await expect.poll(playsPax).toBe(true);
  }
  // Pax has been on for ten minutes, and so has the feed.
  await page.evaluate('{ const { now } = Date; Date.now = () => now() + 10 * 60_000 }');
  // The clock has jumped before the page leaves, not while it's away. The absence is short, so the
  // old feed and its watched card must stay.
  await leaveAndReturn(page);
  await expect.poll(playsPax).toBe(true);
});

// From here on, Orla stays blocked.
it('Feed: keeps the watched card in place when a row above it goes', async () => {
  const page = await openAs('me');
  await page.getByTestId('feed-followed-channels-card-orla').waitFor();
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, 520);
  const player = page.getByTestId('feed-player');
  // Gives false unless there is exactly one player, and false never equals a position.
  const playerTop = async () => (await player.count()) === 1 && (await player.boundingBox())?.y;
  const paxTop = () => topOf(page, 'feed-stream-pax');
  await expect
    .poll(async () => Number(await paxTop()) < 400 && (await playerTop()) === (await paxTop()))
    .toBe(true);
  // Noted only once the player sits on the card, as the checks after the block demand this exact
  // number.
  const before = await paxTop();

  // A real click would first scroll the menu into view and so move the feed. The dispatched event
  // opens it from where it is.
  await page.getByTestId('feed-menu-orla').dispatchEvent('click');
  await page.getByText('Block Orla', { exact: true }).click();
  await page.getByRole('button', { name: 'Block', exact: true }).click();
  await page.getByTestId('feed-stream-orla').waitFor({ state: 'detached' });
  await expect.poll(paxTop).toBe(before);
  await expect.poll(playerTop).toBe(before);
});

it('Feed: shows the cards when stories, chips and followed channels fail, which follow once they load', async () => {
  const page = await openAs('me');
  await page.getByTestId('feed-followed-channels-card-juniper').waitFor();
  for (const operation of ['StoryShelfPreviews', 'MwebSubfeedsQuery', 'MwebFeedFollowedChannelsRecs']) {
    // Twenty failures each leave enough for the page's own retries to fail too. They are set after
    // a good first load, so the reload is what meets them.
    await app.service.control('next-answer', { operation, error: 'service error', times: 20 });
  }
  await page.reload();
  await page.getByTestId('stories-shelf-empty').waitFor({ state: 'attached' });
  await expect.poll(() => page.getByTestId('feed-followed-channels').count()).toBe(0);
  // No gap may stay above the cards for the parts that failed.
  await expect.poll(() => topOf(page, 'feed-player')).toBeLessThan(130);

  // Drops the failures that are left. Nothing is reloaded or tapped after this, so the page has to
  // ask again by itself.
  app.service.control('forget-answers');
  await page.getByTestId('subfeed-chip-live-all').waitFor();
  await page.getByTestId('story-sable').waitFor({ state: 'attached' });
  await page.getByTestId('feed-followed-channels-card-juniper').waitFor();
});

it('Feed: brings stories and chips back with the cards after an offline start', async () => {
  const page = await app.openAs('me', '/appeals');
  let isDown = true;
  // Reads the variable for each request, so the connection returns as soon as it changes. The page
  // and its scripts load normally; only the data fails.
  await page.route('**/gql', (route) => (isDown ? route.abort() : route.continue()));
  await page.goto(app.service.origin);
  await page.getByTestId('feed-error').waitFor();
  isDown = false;
  await page.getByTestId('subfeed-chip-live-all').waitFor();
  await page.getByTestId('story-sable').waitFor({ state: 'attached' });
});

it('Stories: a sideways swipe steps, a swipe down closes, a hold may drift, and the end marks a story as seen', async () => {
  // So long that none of them steps by itself.
  for (const { segments } of storiesOf(app.service.context.world).values()) {
    // Changes the service's own world, before the page can fetch the stories: 600 000 ms is ten
    // minutes for each segment.
    for (const segment of segments) segment.durationMs = 600_000;
  }
  const page = await app.openAs('me', '/');
  // Moves in four steps, so the viewer sees a drag and not a jump. When held, it first waits for
  // the progress bar to stop, which shows that the press counts as a hold.
  async function drag(dx: number, dy: number, isHeld = false) {
    await page.mouse.move(200, 400);
    await page.mouse.down();
    // A hold stops the bar.
    if (isHeld) await expectAtRest(page.getByTestId('stories-progress-0').locator('div'));
    await page.mouse.move(200 + dx, 400 + dy, { steps: 4 });
    await page.mouse.up();
  }
  await page.getByTestId('collapsed-stories-tap').click();
  await page.getByTestId('story-sable').click();
  await page.getByLabel(/Sable, 1 of/).waitFor();
  // Goes down like the drag that closes, but after a hold and only by 60. The viewer must stay
  // open at the same segment for the next drag to work.
  await drag(0, 60, true);
  await drag(-120, 0);
  await page.getByLabel(/Sable, 2 of/).waitFor();
  await drag(120, 0);
  await page.getByLabel(/Sable, 1 of/).waitFor();
  await drag(0, 200);
  await page.getByTestId('stories-viewer').waitFor({ state: 'detached' });
  const sable = page.getByTestId('story-sable');
  // Two segments were seen but not the end, so the story still counts as new.
  expect(await sable.getAttribute('aria-label')).toBe('New story of Sable');

  await sable.click();
  await page.getByLabel(/Sable, 1 of/).waitFor();
  // Taps on until the label names no segment of Sable's, so the test needn't know how many there
  // are. That is the end which marks the story as seen.
  while (await page.getByLabel(/Sable, \d of/).count()) await page.getByTestId('stories-advance').click();
  await page.getByTestId('stories-close').click();
  await expect.poll(() => sable.getAttribute('aria-label')).toBe('Story of Sable');
  // After a reload the page's own memory is gone, so the label now rests on what the service has
  // stored.
  await page.reload();
  await expect.poll(() => sable.getAttribute('aria-label')).toBe('Story of Sable');
});
