/*
 * Drives the category screen in a real page and checks it against a service whose state the tests
 * change as they go. One `withApp` call at the top provides both; a test opens a page as some
 * viewer, sends `control` commands or edits the service's world, and then polls the page until it
 * follows. The small locators below find cards by test id and are read afresh at every use, so
 * they follow a list that scrolls, pages and reorders. Reads that do not wait, such as `count` and
 * `evaluateAll`, come after a wait for something that shows the page is ready.
 */
import type { Page } from 'playwright-core';
import { beforeAll, expect, it } from 'vitest';
import { requireUser } from '../../service/world';
import { withApp } from './app';
import { SIZES } from './browser';
import { expectNoFindings } from './findings';
import { expectPlaying } from './playing';
import { failUntilRetried, responseTo } from './responses';
import { snackbar } from './snackbar';

const app = withApp();
// The scroll tests need a list this long: a browser clamps `scrollTop` to the content, so offsets
// such as 6000 can't be reached in a short one. `void` makes the hook return nothing, so Vitest
// gets no value to wait for or to call as a cleanup.
beforeAll(() => void app.service.control('stream-many', { game: 'small-talk', count: 60 }));

const tap = (page: Page, testID: string) => page.getByTestId(testID).click();
/**
 * Both ends of the id are needed, since a card's options button and preview share the prefix.
 * Matches come in document order, which is what `nth(1)` relies on for "the second card".
 */
const cards = (page: Page) => page.locator('[data-testid^="category-live-card-"][data-testid$="-open"]');
/**
 * Does not wait: with no cards it yields an empty array, and a card without a label counts as an
 * empty string. Callers therefore poll it or wait for a card first.
 */
const labels = (page: Page) => cards(page).evaluateAll((all) => all.map((card) => card.ariaLabel ?? ''));
/**
 * Also serves as a check for a single preview: `waitFor` and `getAttribute` are strict and throw
 * when two elements match.
 */
const previews = (page: Page) =>
  page.locator('[data-testid^="category-live-card-"][data-testid$="-preview"]');
const tabsTop = async (page: Page) => (await page.getByTestId('browse-category-tabs').boundingBox())?.y;
/**
 * Sets the offset in one step. The browser cuts it down to the current end of the list, so callers
 * that need an exact place repeat the call until the offset sticks, while further pages load.
 */
const scrollTo = (page: Page, y: number) =>
  page.getByTestId('category-live-list').evaluate((list, top) => {
    list.scrollTop = top;
  }, y);

/**
 * Loads the category by its address, without the shell's tabs around it. The wait for a first card
 * lets callers count and measure at once.
 */
async function open(login: string, slug = 'small-talk'): Promise<Page> {
  const page = await app.openAs(login, `/category/${slug}`);
  await cards(page).first().waitFor();
  return page;
}

it('Category: the header collapses with the list and holds across tabs, while one preview plays', async () => {
  const page = await open('me');
  await expectPlaying(previews(page).locator('video'));
  await expectNoFindings(page);
  const first = await previews(page).getAttribute('data-testid');
  // Measured before the scroll, as the yardstick for the collapsed header: the tabs then sit right
  // under the bar, so their top equals its height.
  const bar = await page.getByTestId('category-top-bar').boundingBox();

  await scrollTo(page, 1200);
  await expect.poll(() => tabsTop(page)).toBe(bar?.height);
  // The preview has to move on to another card. While two are mounted the strict read throws, and
  // the poll tries again; the count below then demands exactly one.
  await expect.poll(() => previews(page).getAttribute('data-testid')).not.toBe(first);
  await expect.poll(() => previews(page).count()).toBe(1);

  await tap(page, 'browse-category-tabs-videos');
  await previews(page).waitFor({ state: 'detached' });
  // The Videos tab brings its own content, yet the header must stay collapsed instead of springing
  // open on the change.
  await expect.poll(() => tabsTop(page)).toBe(bar?.height);
});

/**
 * Reaches the same category through the host's Browse tab and Directory, so it opens as a screen
 * on top of others rather than as the whole app.
 */
async function openInShell(): Promise<Page> {
  const page = await app.openAs('me', '/');
  await page.getByRole('navigation', { name: 'Tabs' }).getByRole('button', { name: 'Browse' }).click();
  await page.locator('[data-surface="Directory"]').getByRole('button', { name: 'Small Talk' }).click();
  await cards(page).first().waitFor();
  return page;
}

// The body runs once for each way of opening the list. Only the first item of a row goes into the
// title, and the second is the function that opens the page.
it.each([
  ['in the app alone', () => open('me')],
  ['in the shell', openInShell],
])('Category: %s, the list keeps its place while a channel is watched sideways', async (_, openList) => {
  const page = await openList();
  const list = page.getByTestId('category-live-list');
  const scrollTop = () => list.evaluate((element) => element.scrollTop);
  const place = 6000;
  await expect.poll(() => scrollTo(page, place).then(scrollTop)).toBe(place);
  // An offset alone would also be right for a blank list. Counting the cards whose top lies inside
  // the window shows that rows are really drawn at that place.
  const countInView = () =>
    cards(page).evaluateAll((all) => {
      const tops = all.map((card) => card.getBoundingClientRect().top);
      return tops.filter((top) => top > 0 && top < innerHeight).length;
    });
  await expect.poll(countInView).toBeGreaterThan(1);

  // Opens a channel while the list still moves.
  await list.evaluate((element) => {
    // The scroll and the click share one evaluation, so no frame passes between them. A click from
    // script also skips Playwright's own wait for a resting element and its scroll into view,
    // either of which would spoil the case.
    element.scrollBy(0, 1);
    element.querySelector<HTMLElement>('[data-testid$="-open"]')?.click();
  });
  await page.getByTestId('theatre-player-surface').waitFor();
  await page.setViewportSize(SIZES.landscape);
  // Waits until the covered list has laid itself out for the wide screen, where the same place has
  // an offset below 3600, 0.6 of 6000. Turning back sooner could pass without any change of layout
  // in between.
  await expect.poll(scrollTop).toBeLessThan(place * 0.6);
  await page.setViewportSize(SIZES.portrait);
  await page.getByTestId('composer').waitFor();
  await page.goBack();
  await expect.poll(countInView).toBeGreaterThan(1);
  const bar = await page.getByTestId('category-top-bar').boundingBox();
  expect(await tabsTop(page)).toBe(bar?.height);
  // The rows that never rendered sideways have estimated heights.
  expect(Math.abs((await scrollTop()) - place)).toBeLessThan(1000);
});

it('Category: the preview stops under a screen of the host, and comes back', async () => {
  const page = await openInShell();
  await previews(page).waitFor();
  await page
    .getByTestId(/^category-header-tag-/)
    .first()
    .click();
  // Detached, not merely paused: the covered category must take its preview out of the page. Going
  // back has to mount one again without a reload.
  await previews(page).waitFor({ state: 'detached' });
  await page.goBack();
  await previews(page).waitFor();
});

it('Category: following a category sticks; signed out, the button leads to login', async () => {
  const page = await open('ben');
  // Set up before the click, so that a quick answer isn't missed. It is awaited before the reload,
  // which could otherwise cut off the request and lose the follow.
  const answered = responseTo(page, '_FollowGame');
  await page.getByRole('button', { name: 'Follow Small Talk' }).click();
  await answered;
  await page.reload();
  // After the reload this name can only come from what the service stored. Names match as
  // substrings, but "Follow Small Talk" is no part of "Following Small Talk", so the two states
  // can't be confused. The click undoes the follow.
  await page.getByRole('button', { name: 'Following Small Talk' }).click();
  await page.getByRole('button', { name: 'Follow Small Talk' }).waitFor();

  const visitor = await app.open('/category/small-talk');
  await tap(visitor, 'category-follow-button');
  await visitor.waitForURL(/login/);
});

it('Category: a login keeps the place in a long list', async () => {
  const page = await app.open('/category/small-talk');
  await cards(page).first().waitFor();
  const scrollTop = () => page.getByTestId('category-live-list').evaluate((list) => list.scrollTop);
  // Beyond the second page.
  const place = 13_000;
  // Each attempt that falls short still lands at the list's present end, which makes it load more,
  // until 13,000 is within reach.
  await expect.poll(() => scrollTo(page, place).then(scrollTop)).toBe(place);
  // The last card in the document at this depth. Its label is looked for again after the login,
  // because an equal offset would not prove that the same streams are there.
  const seen = (await labels(page)).at(-1);
  await tap(page, 'category-follow-button');
  await page.getByTestId('login-code').waitFor();
  // The login makes the list ask again. Waiting for that answer matters: before it arrives the old
  // cards are still in place, and the checks below would pass without testing anything.
  const answer = responseTo(page, 'BrowseCategoryStreams');
  app.service.control('approve-login', { login: 'ben' });
  await answer;
  await page.getByTestId('login-code').waitFor({ state: 'detached' });
  await expect.poll(() => labels(page)).toContain(seen);
  expect(await scrollTop()).toBe(place);
});

it('Category: filters narrow and sort the list; sort and languages outlast a reload, the tag does not', async () => {
  const page = await open('me');
  await tap(page, 'category-filter-button');
  await tap(page, 'category-filter-tags');
  await page.getByTestId('tag-search-input').fill('cos');
  await tap(page, 'tag-result-Cosy');
  await tap(page, 'category-filter-languages');
  await tap(page, 'language-result-de');
  // Typed without the cedilla of "français", so the search has to ignore accents for the French
  // entry to appear.
  await page.getByTestId('language-search-input').fill('francais');
  await tap(page, 'language-result-fr');
  await tap(page, 'category-filter-sheet-back');
  await tap(page, 'category-filter-sort-VIEWER_COUNT_ASC');
  await tap(page, 'category-filter-sheet-close');

  // Reads the viewer count from each label and compares it with the one before; the first is
  // compared with 0. Counts of 3, 3, 8 pass, while 8, 3 fails. A label without a count gives NaN,
  // which fails each comparison, and a single card is refused because it would prove no order.
  const isAscending = async () => {
    const counts = (await labels(page)).map((label) => Number(/(\d+) viewer/.exec(label)?.[1]));
    return counts.length > 1 && counts.every((count, index) => count >= (counts[index - 1] ?? 0));
  };
  await expect.poll(() => cards(page).count()).toBe(6);
  await expect.poll(isAscending).toBe(true);

  await page.reload();
  // The tap needs the chip, so it shows that German outlasted the reload, and it also removes that
  // filter. French must remain, and "Feierabend" must vanish from the labels.
  await tap(page, 'category-live-filter-language-de');
  await page.getByTestId('category-live-filter-language-fr').waitFor();
  // `count` does not wait, so this relies on the line above: once the French chip is there, the
  // restored filters are on show and a tag would be among them.
  expect(await page.getByTestId('category-live-filter-tag').count()).toBe(0);
  await expect.poll(async () => (await labels(page)).join()).not.toContain('Feierabend');
  await expect.poll(isAscending).toBe(true);

  // The stored language hides all that is live in another category.
  await page.goto(`${app.service.origin}/category/orchard-racer`);
  await tap(page, 'category-live-clear-filters');
  await cards(page).first().waitFor();
});

it('Category: a tap opens no channel that moves there when the viewer is back from a theatre', async () => {
  // Before the app loads: the installed clock can't clear timers that were set without it.
  const page = await app.openAs('me', '/appeals');
  await page.clock.install();
  await page.goto(`${app.service.origin}/`);
  await page.getByRole('navigation', { name: 'Tabs' }).getByRole('button', { name: 'Browse' }).click();
  await page.locator('[data-surface="Directory"]').getByRole('button', { name: 'Small Talk' }).click();
  const second = cards(page).nth(1);
  // A trial click does all the checks of a real one, including that the card has stopped moving,
  // but doesn't press. The box measured below is therefore the card's resting place.
  await second.click({ trial: true });
  const testID = await second.getAttribute('data-testid');
  // Cuts the login out of the id, so "category-live-card-pax-open" gives "pax". `expect.fail`
  // never returns, which leaves a plain string for the steps below.
  const login = testID?.match(/card-(.*)-open/)?.[1] ?? expect.fail('no second card');
  const place = (await second.boundingBox()) ?? expect.fail('nothing to aim at');
  await cards(page).first().click();
  await page.getByTestId('theatre-player').waitFor();
  app.service.control('stream-down', { login });
  // The stream has ended while the theatre covers the list. Over an hour then passes on the page's
  // clock, so the list is out of date when the viewer returns.
  await page.clock.fastForward('01:10:00');
  // In the page, to be as fast as a finger.
  const tapped = page.evaluate(
    async ({ x, y, testID }) => {
      while (document.querySelector(`[data-testid="${testID}"]`)) await new Promise(requestAnimationFrame);
      const hit = document.elementFromPoint(x + 50, y + 50);
      for (const type of ['mousedown', 'mouseup', 'click'])
        hit?.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true, view: window }));
    },
    { ...place, testID },
  );
  await page.goBack();
  await tapped;
  // No theatre covers the list.
  await second.click();
  app.service.control('stream-up', { login });
});

it('Category: the list pages to its end', async () => {
  const page = await open('me');
  const pages: string[] = [];
  // Attached once the first cards are there, so the first page isn't counted. The three requests
  // awaited below are further pages, each brought on by a jump to the end of what has loaded so
  // far.
  page.on('request', (request) => {
    if (request.postData()?.includes('query BrowseCategoryStreams')) pages.push(request.url());
  });
  await expect
    .poll(() => scrollTo(page, 1e6).then(() => pages.length), { timeout: 60_000, interval: 200 })
    .toBe(3);
});

it('Category: not interested removes a card, Undo puts it back in place, and a report that blocks the channel removes it for good', async () => {
  const page = await open('ada');
  // A function, because the card in second place changes: "not interested" takes it away, and Undo
  // has to restore it to this very position, not just to the list.
  const second = () => cards(page).nth(1).getAttribute('data-testid');
  const before = await second();
  const options = String(before).replace(/open$/, 'options');
  await tap(page, options);
  await tap(page, 'media-card-options-not-interested');
  expect(await page.getByTestId('feed-feedback-category').count()).toBe(0);
  await tap(page, 'feed-feedback-submit');
  await page.getByTestId(String(before)).waitFor({ state: 'detached' });
  await page.getByRole('button', { name: 'Undo' }).click();
  await expect.poll(second).toBe(before);

  await tap(page, options);
  await tap(page, 'media-card-options-report');
  await page.locator('iframe[src*="/wv/report"]').waitFor();
  // The report's page can block the channel.
  const { world } = app.service.context;
  // Strips both ends of the id, so "category-live-card-pax-open" leaves "pax", the login to look
  // up in the world. The block is written there directly, and the app has to find out about it
  // when the wizard closes.
  const login = String(before).replace(/^category-live-card-|-open$/g, '');
  Object.assign(requireUser(world, 'ada'), { blockedUsers: [requireUser(world, login)] });
  await tap(page, 'report-wizard-close');
  await page.getByTestId(String(before)).waitFor({ state: 'detached' });
});

it('Cards: creators are offered neither to follow nor to report themselves', async () => {
  // Until the service has named the viewer, the app takes every channel for somebody else's.
  const page = await app.openAs('orla');
  await page.getByTestId('feed-menu-orla').waitFor();
  // Pax's button comes first, as proof that the cards offer following at all. Without it, the wait
  // for orla's to be gone could succeed before either was drawn.
  await page.getByTestId('feed-follow-pax').waitFor({ state: 'attached' });
  await page.getByTestId('feed-follow-orla').waitFor({ state: 'detached' });

  const named = responseTo(page, '"CurrentUser"');
  await page.goto(`${app.service.origin}/category/orchard-racer`);
  // `finished` waits for the whole body, not just the headers. The check that Report is missing
  // does not wait, so the viewer's name has to be in before the menu opens.
  await (await named).finished();
  await tap(page, 'category-live-card-orla-options');
  await page.getByTestId('media-card-options-not-interested').waitFor();
  expect(await page.getByTestId('media-card-options-report').count()).toBe(0);

  for (const [login, hasOptions] of [
    ['pax', true],
    ['orla', false],
  ] as const) {
    const id = app.service.context.world.userByLogin(login)?.id;
    await page.goto(`${app.service.origin}/channel-videos/${id}?broadcastType=ARCHIVE`);
    const list = page.getByTestId('videos-list');
    // A card must be there before options are counted. For orla the expected answer is none, which
    // an empty list would give too.
    await list
      .getByTestId(/^video-card-\d+-open$/)
      .first()
      .waitFor();
    const options = list.getByTestId(/^video-card-\d+-options$/);
    await expect.poll(async () => (await options.count()) > 0).toBe(hasOptions);
  }
});

it('Category: Card Room blurs its card, plays no preview, its notice can be dismissed, and settings hide it', async () => {
  const page = await open('me', 'card-room');
  await page.getByText('Content intended for certain audiences').waitFor();
  await tap(page, 'category-content-notice-dismiss');
  await page.getByTestId('category-content-notice').waitFor({ state: 'detached' });
  expect(await previews(page).count()).toBe(0);

  app.service.control('hide-labels', { login: 'me', labels: ['Gambling'] });
  await page.reload();
  await page.getByText('All live channels here are hidden by your settings').waitFor();

  await tap(page, 'category-content-notice-manage');
  // The labels change while the device is away, and coming back has to be enough for the app to
  // ask again: there is no reload here. The script is a string because `vexoraHost` exists only in
  // the page.
  await page.evaluate('vexoraHost.setDevice({ isAway: true })');
  app.service.control('hide-labels', { login: 'me', labels: [] });
  await page.evaluate('vexoraHost.setDevice({ isAway: false })');
  await cards(page).first().waitFor();
});

it('Category: a failed first page can be retried, and an unknown category says so', async () => {
  // Arranged before the page opens, so that its very first request fails. The tab in the address
  // is no real one, and the cards at the end show that the app falls back to the live channels.
  failUntilRetried(app, 'BrowseCategoryStreams');
  const page = await app.open('/category/chess?categoryTab=junk');
  await snackbar(page, 'Error while loading streams. Please try again').waitFor();
  await page.getByRole('button', { name: 'Try again' }).click();
  await cards(page).first().waitFor();

  await page.goto(`${app.service.origin}/category/nothing`);
  await page.getByRole('button', { name: 'Go back' }).click();
  // Going back leads to the feed, not to the chess category that was open before.
  await page.getByTestId('feed-stream-orla').waitFor();
});

it.each([
  ['recaps', 'category-recaps-shelf'],
  ['clips', 'category-clips-shelf'],
])(
  'Category: shows a shelf above the live channels in the experiment’s arm "%s", and none in its control arm',
  async (arm, shelf) => {
    await app.service.control('recaps', {});
    await app.service.control('set-flags', { 'pemmaro-category-recaps-experiment': arm });
    const page = await open('me', 'orchard-racer');
    await page.getByTestId(shelf).waitFor();
    await expectNoFindings(page);
    await app.service.control('set-flags', { 'pemmaro-category-recaps-experiment': 'control' });
    await page.reload();
    // The shelf is counted without waiting, so the cards must be up first; on a page still
    // loading, its absence would mean nothing.
    await cards(page).first().waitFor();
    expect(await page.getByTestId(shelf).count()).toBe(0);
  },
);
