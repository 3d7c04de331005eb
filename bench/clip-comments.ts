/** The rows that render when one comment joins 500. */

import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { buildApp } from './built-app';
import { report } from './harness';
import { countRenderedRows } from './rendered-rows';

const SLUG = 'overtake-on-the-last-bend-90052';
const COUNT_ROWS = countRenderedRows('[data-testid^="clip-comments-list-item-"]:not([role])');

const folder = await buildApp();
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

try {
  service.control('set-flags', { 'pemmaro-clip-comments': true });
  // Posted before the other 499, so that finding it later shows that the list has been loaded down
  // to its far end.
  service.control('clip-comment', { clip: SLUG, text: 'The oldest' });
  service.control('clip-comment', { clip: SLUG, times: 499 });
  const page = await openPage(browser);
  await page.goto(`${service.origin}/?tab=clips&clipSlug=${SLUG}`);
  await page.getByTestId(`feed-clip-comments-${SLUG}`).first().waitFor();
  // Signing in loads the page again. The wait is registered first so the event can't slip by, and
  // void keeps evaluate from waiting for a result that the navigation would cut off.
  await Promise.all([page.waitForEvent('load'), page.evaluate('void vexoraHost.signIn("me")')]);
  await page.getByTestId(`feed-clip-comments-${SLUG}`).first().click();

  const list = page.locator('[data-testid="clip-comments-list"] > div');
  const scrollTo = (top: number) => list.evaluate((element, y) => element.scrollTo(0, y), top);
  // Scrolls far past the end again and again, as one jump reaches only what is loaded so far.
  while ((await page.getByText('The oldest').count()) === 0) await scrollTo(1e6);
  await scrollTo(0);
  await page.getByTestId('clip-comments-input').fill('One more');
  await page.waitForTimeout(1_000);
  // The result is dropped: rows that rendered during scrolling and typing don't belong to the new
  // comment.
  await page.evaluate(COUNT_ROWS);
  await page.getByTestId('clip-comments-input-send').click();
  await list.getByText('One more').waitFor();
  // Leaves time for renders that follow after the comment has appeared.
  await page.waitForTimeout(1_000);
  report('mounted rows that render when one comment joins 500', String(await page.evaluate(COUNT_ROWS)));
} finally {
  await browser.close();
  await service.close();
}
