/*
 * Checks the feed of live channels as a viewer scrolls it, opens a channel and comes back, and as
 * requests fail and recover. Failures come from three places: answers that the service is told to
 * give, GraphQL responses rewritten on their way to the page, and a browser context that is
 * offline. Tests that rewrite responses open another path first and navigate to the feed once the
 * route is set, so that even its first request is caught. Cards are recognised by the login in
 * their test id.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { createWorld } from '../../service/world';
import { APP_ALONE, withApp } from './app';
import { expectAtRest } from './at-rest';
import { expectNoFindings } from './findings';

const app = withApp();

const cardOf = (page: Page, login: string) => page.getByTestId(`feed-stream-${login}`);

/** The cards on the page, whether they can be seen or not. */
const cardsOn = (page: Page) => page.locator('[data-testid^="feed-stream-"]:not([data-testid$="-spinner"])');

/**
 * Cuts the prefix off the test id, so feed-stream-orla becomes orla.
 */
const loginsOn = (page: Page) =>
  cardsOn(page).evaluateAll((cards) =>
    cards.map((card) => card.getAttribute('data-testid')?.slice('feed-stream-'.length)),
  );

async function scroll(page: Page, distance: number) {
  const { width, height } = page.viewportSize() ?? { width: 0, height: 0 };
  // The middle of the viewport lies over the list, which then receives the wheel.
  await page.mouse.move(width / 2, height / 2);
  await page.mouse.wheel(0, distance);
}

it('Feed: lists live channels, page after page, until there are no more', async () => {
  const page = await app.open();
  await cardOf(page, 'orla').waitFor();
  const seen = new Set<string | undefined>();
  const end = page.getByTestId('end-of-content-card');
  await expect
    .poll(async () => {
      // Read before the cards are collected. The other way round, cards rendered between the two
      // steps would be missed in the last round.
      const isAtEnd = await end.isVisible();
      for (const login of await loginsOn(page)) seen.add(login);
      // Only as far as the list has rendered, so that no card is skipped on a slow machine.
      await cardsOn(page).evaluateAll((cards) => {
        const topOf = (card: Element) => card.getBoundingClientRect().top;
        // Sorts by position, lowest card first: tops of 100, 900 and 500 put the one at 900 in
        // front. On an empty page nothing scrolls, and the next poll tries again.
        cards.toSorted((a, b) => topOf(b) - topOf(a))[0]?.scrollIntoView();
      });
      return isAtEnd;
    })
    .toBe(true);
  // The expected number comes from a freshly created world, so it follows the sample data without
  // being written down here.
  expect(seen.size).toBe(
    createWorld()
      .liveChannels()
      // The feed leaves out streams that ask for an age.
      .filter(({ isLocal, login }) => !isLocal && !['velvet_odds', 'nightowl_nic'].includes(login)).length,
  );
});

it('Feed: plays the card in view, opens its channel, and keeps its scroll position on return', async () => {
  const page = await app.open();
  await cardOf(page, 'orla').waitFor();
  const player = page.getByTestId('feed-player');
  // Matches a player inside a sibling that comes after orla's card. Once it is detached, playback
  // has moved on to another card.
  const firstPlayer = page.locator('[data-testid="feed-stream-orla"] ~ * [data-testid="feed-player"]');
  await firstPlayer.waitFor();
  // Only the list scrolls, never the page around it.
  expect(await page.evaluate(() => document.documentElement.scrollHeight - innerHeight)).toBe(0);
  await scroll(page, 900);
  await firstPlayer.waitFor({ state: 'detached' });
  await expectAtRest(player);
  // Measured when the player has come to rest, because this box is also what the return from the
  // theatre is compared with.
  const place = await player.boundingBox();
  // The upper part may be behind the tabs, and a portrait video's lower part is cut off.
  await page.mouse.click(100, (place?.y ?? 0) + (place?.height ?? 0) / 2);
  await page.waitForURL(/\/theatre\//);
  await page.goBack();
  // An equal box means the same scroll position and the same card playing. It polls, as the list
  // needs time to be restored.
  await expect.poll(() => player.boundingBox()).toEqual(place);
});

it('Feed: loads once the service answers again, also after a retry that has failed', async () => {
  // The large number of times keeps the error in place for repeated attempts as well, until
  // forget-answers lifts it.
  await app.service.control('next-answer', {
    operation: 'MwebVerticalFeedItems',
    error: 'timeout',
    times: 1000,
  });
  const page = await app.open();
  await page.getByTestId('feed-error-retry').click();
  // No further click follows, so the feed has to load without another retry by the viewer.
  await app.service.control('forget-answers');
  await cardOf(page, 'orla').waitFor();
});

/** Lets the cards of each first page fail, which has `count` at most. Resolves with how to end that. */
async function failFirstCards(page: Page, count: number): Promise<() => void> {
  // Shared by the route and the returned function: clearing it lets later requests through while
  // the route stays installed.
  let isDown = true;
  await page.route('**/gql', async (route) => {
    const body = route.request().postData() ?? '';
    // Requests for a further page carry a cursor and pass untouched, as do other operations. That
    // is what lets the feed get past a failed first page.
    if (!isDown || !body.includes('MwebVerticalFeedItems') || body.includes('"fallbackCursor":'))
      return route.continue();
    const response = await route.fetch();
    // The answer may be a single object or a batch. Wrapping and flattening gives a list in both
    // cases, and its first item is used.
    const [answer] = [await response.json()].flat();
    const { edges } = answer.data.feedItems;
    // Cuts the list in place: with a count of 5, eight edges become five, and three stay three.
    // The edges still belong to the answer, so the changes below reach the response too.
    edges.splice(count);
    // Mimics a partial GraphQL failure: the node is null, and an error's path points at it, such
    // as feedItems, edges, 0, node for the first card.
    const errors = edges.map((edge: { node: unknown }, index: number) => {
      edge.node = null;
      return { message: 'timeout', path: ['feedItems', 'edges', index, 'node'] };
    });
    await route.fulfill({ response, json: [{ ...answer, errors }] });
  });
  return () => {
    isDown = false;
  };
}

it('Feed: a first page whose cards have all failed counts as failed, not as the end', async () => {
  const page = await app.open('/appeals');
  const recover = await failFirstCards(page, 5);
  await page.goto(app.service.origin + APP_ALONE);
  await page.getByTestId('feed-error').waitFor();
  // The test presses nothing after this, so the feed has to recover by itself.
  recover();
  await cardOf(page, 'orla').waitFor();
});

it('Feed: goes on to the next page if the only card of the first one has failed', async () => {
  const page = await app.open('/appeals');
  // The returned function is ignored, so the first page keeps failing. A card can appear only
  // through a request with a cursor.
  await failFirstCards(page, 1);
  await page.goto(app.service.origin + APP_ALONE);
  await cardsOn(page).first().waitFor();
});

it('Feed: Live and Clips go on loading until a page has something that they can show', async () => {
  const page = await app.open('/appeals');
  // Counts the requests of each tab separately, so both have to get past their own unusable pages.
  const pages = { LIVE: 0, CLIPS: 0 };
  await page.route('**/gql', async (route) => {
    const request = route.request().postData() ?? '';
    const [, feed] = /"MwebVerticalFeedItems".*"feedLocation":"(LIVE|CLIPS)"/.exec(request) ?? [];
    // The first and second request of a tab are altered, and the third goes through. Requests for
    // anything else have no feed and don't count.
    if (!feed || ++pages[feed as keyof typeof pages] > 2) return route.continue();
    const response = await route.fetch();
    // Gives the items a type that the tabs can't show. The page stays well-formed and isn't empty,
    // unlike one that has failed.
    const body = (await response.text()).replaceAll(/"__typename":"Feed\w+"/g, '"__typename":"FeedNovelty"');
    await route.fulfill({ response, body });
  });
  await page.goto(app.service.origin + APP_ALONE);
  await cardsOn(page).first().waitFor();
  await page.getByTestId('feed-tabs-clips').click();
  await page.getByTestId('feed-clip-player').waitFor();
});

it('Feed: goes on by itself once the network is back', async () => {
  const page = await app.open();
  await cardOf(page, 'orla').waitFor();
  await page.context().setOffline(true);
  const failed = page.getByTestId('feed-more-failed');
  // Scrolls on until a further page is needed and can't be had. The count is read without waiting,
  // so each round scrolls again.
  await expect
    .poll(async () => {
      await scroll(page, 1500);
      return failed.count();
    })
    .toBe(1);
  const before = new Set(await loginsOn(page));
  await page.context().setOffline(false);
  // Nothing is clicked or scrolled here: the notice has to go because the connection is back.
  await failed.waitFor({ state: 'detached' });
  await expect
    .poll(async () => {
      await scroll(page, 1500);
      // A login that wasn't there before proves that another page has arrived, not merely that the
      // notice has gone.
      return (await loginsOn(page)).some((login) => !before.has(login));
    })
    .toBe(true);
});

it('Feed: has no serious accessibility findings', async () => {
  const page = await app.open();
  await cardOf(page, 'orla').waitFor();
  await expectNoFindings(page);
  await page.getByTestId('feed-tabs-clips').click();
  await page.getByTestId('feed-clip-player').waitFor();
  await expectNoFindings(page);
});
