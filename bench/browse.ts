/** The requests, renders and players of a category's live tab. */

import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { buildApp } from './built-app';
import { COUNT_RENDERS } from './count-renders';
import { report } from './harness';
import { countRenderedRows } from './rendered-rows';

const CARD_COUNT = 200;
const COUNT_CARDS = countRenderedRows('[data-testid^="category-live-card-"][data-testid$="-open"]');
/**
 * Keeps the highest number of previews found in the document after a batch of added or removed
 * nodes. Running it again starts from zero.
 */
const WATCH_PLAYERS = `
  globalThis.mostPlayers = 0;
  new MutationObserver(() => {
    mostPlayers = Math.max(mostPlayers, document.querySelectorAll('[data-testid$="-preview"]').length);
  }).observe(document.body, { childList: true, subtree: true });
`;

const folder = await buildApp();
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

try {
  // Creates the streams before the page opens, so that its first request can already find them.
  service.control('stream-many', { game: 'just-chatting', count: CARD_COUNT });
  const page = await openPage(browser);
  await page.addInitScript(COUNT_RENDERS);
  let requests = 0;
  page.on('request', (request) => {
    // Counts inside the body, so one post that batches two of these queries adds 2, and a request
    // without a body adds 0.
    requests += request.postData()?.match(/query BrowseCategoryStreams/g)?.length ?? 0;
  });
  await page.goto(`${service.origin}/category/just-chatting`);
  const list = page.getByTestId('category-live-list');
  await list.locator('video').waitFor();
  await page.waitForTimeout(3_000);
  report('requests for streams on opening a category', String(requests));

  // Scrolls the list and reports whether it moved. At the end the browser clamps `scrollTop`, so
  // the result is false; a distance of 0 only waits and also gives false.
  async function scrollBy(distance: number, settleMs: number): Promise<boolean> {
    const hasMoved = await list.evaluate((element, by) => {
      const before = element.scrollTop;
      element.scrollTop += by;
      return element.scrollTop !== before;
    }, distance);
    await page.waitForTimeout(settleMs);
    return hasMoved;
  }

  // Drops the renders of loading the page, so that the tally covers only the ten steps of 15 px.
  await page.evaluate('renders.length = 0');
  await page.evaluate(COUNT_CARDS);
  for (let step = 0; step < 10; step++) await scrollBy(15, 100);
  const tally: Record<string, number> = {};
  for (const name of await page.evaluate<string[]>('renders')) tally[name] = (tally[name] ?? 0) + 1;
  report('renders while the header collapses in 10 steps', JSON.stringify(tally));
  report('cards rendered meanwhile', String(await page.evaluate(COUNT_CARDS)));

  await scrollBy(300, 2_000);
  report('cards rendered when the active card changes', String(await page.evaluate(COUNT_CARDS)));

  await page.evaluate(WATCH_PLAYERS);
  // When a step of 700 px doesn't move the list, the middle call waits 2 s for more cards to load
  // and the last one tries again. The loop ends only if that try fails too.
  while ((await scrollBy(700, 100)) || (await scrollBy(0, 2_000)) || (await scrollBy(700, 100)));
  // `requests` still includes those made on opening the category.
  report(`most players at once, over ${requests} pages of cards`, String(await page.evaluate('mostPlayers')));
} finally {
  await browser.close();
  await service.close();
}
