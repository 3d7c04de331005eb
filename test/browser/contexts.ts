import type { Browser, BrowserContext, Page } from 'playwright-core';
import { newContext, type SIZES } from './browser';

/**
 * A browser context that serves one test after the other. In a new one each page would start a process and compile all
 * scripts, which takes longer than most tests.
 */
interface ReusedContext {
  context: BrowserContext;
  /** A plain page that stays open: Chromium ends a site's process with the site's last page. */
  anchor: Page;
  size: keyof typeof SIZES;
  isFree: boolean;
}

const reused = new Set<ReusedContext>();

/** A free context, whose anchor shows a page of this origin. Each page of a test gets another: it is another viewer's. */
async function takeContext(
  browser: Browser,
  origin: string,
  size: keyof typeof SIZES,
): Promise<ReusedContext> {
  let taken = [...reused].find((each) => each.isFree && each.size === size && !each.anchor.isClosed());
  if (!taken) {
    const context = await newContext(browser, size, 1);
    taken = { context, anchor: await context.newPage(), size, isFree: false };
    reused.add(taken);
  }
  taken.isFree = false;
  if (!taken.anchor.url().startsWith(`${origin}/`)) await taken.anchor.goto(`${origin}/appeals`);
  return taken;
}

/** Opens an empty page for a test. `stored` is what the origin's storage holds for it. */
export async function openTestPage(
  browser: Browser,
  origin: string,
  size: keyof typeof SIZES = 'portrait',
  stored: Record<string, string> = {},
): Promise<Page> {
  const { context, anchor } = await takeContext(browser, origin, size);
  await anchor.evaluate((items) => {
    localStorage.clear();
    Object.assign(localStorage, items);
  }, stored);
  return context.newPage();
}

/** The open pages beside which a test may find new ones, such as an ad's. */
export const tabsOf = (page: Page): Page[] =>
  page
    .context()
    .pages()
    .filter((each) => [...reused].every(({ anchor }) => anchor !== each));

/** Closes a test's pages and takes back all that it has changed in their contexts. */
async function free(used: ReusedContext): Promise<void> {
  const { context, anchor } = used;
  // Playwright can't take a test's clock out of a context.
  const hasOwnClock = anchor.isClosed() || !(await anchor.evaluate(() => /native code/.test(String(Date))));
  if (hasOwnClock) {
    reused.delete(used);
    return context.close();
  }
  await Promise.all(tabsOf(anchor).map((page) => page.close()));
  await Promise.all([
    context.clearCookies(),
    context.clearPermissions(),
    context.setOffline(false),
    context.unrouteAll({ behavior: 'ignoreErrors' }),
  ]);
  used.isFree = true;
}

/** Ends all that a test has opened in the browser. */
export async function closeTestPages(browser: Browser): Promise<void> {
  const used = [...reused].filter(({ isFree }) => !isFree);
  const others = browser
    .contexts()
    .filter((context) => [...reused].every((each) => each.context !== context));
  await Promise.all([...used.map(free), ...others.map((context) => context.close())]);
}
