import type { Browser, Page } from 'playwright-core';
import { openPage, type SIZES } from './browser';

/** Opens an empty page for a test, in a context of its own. `stored` is what the origin's storage holds for it. */
export async function openTestPage(
  browser: Browser,
  origin: string,
  size?: keyof typeof SIZES,
  stored?: Record<string, string>,
): Promise<Page> {
  const page = await openPage(browser, size, 1);
  if (stored) {
    // A static page of the same origin, to reach the storage before the app reads it.
    await page.goto(`${origin}/appeals`);
    await page.evaluate((items) => void Object.assign(localStorage, items), stored);
  }
  return page;
}

/** The tabs that the page has opened. */
export const tabsOf = (page: Page): Page[] =>
  page
    .context()
    .pages()
    .filter((other) => other !== page);

/** Ends all that a test has opened in the browser. */
export async function closeTestPages(browser: Browser): Promise<void> {
  await Promise.all(browser.contexts().map((context) => context.close()));
}
