import type { Browser, BrowserContext, Page } from 'playwright-core';
import { openPage, SIZES } from './browser';
import { succeeds } from './succeeds';

/**
 * The tests of a worker take one context in turns. A page that stays open in it keeps the renderer process, and with it
 * the compiled scripts: compiling is half of what opening the app costs.
 */
interface SharedContext {
  context: BrowserContext;
  /** The page that stays, at a static page of the service. Its storage is that of the tests' pages. */
  keeper: Page;
  /** Whether the next test needs another context. */
  isSpent: boolean;
}

let shared: SharedContext | undefined;
/** Whether the test has a page in the shared context. */
let isTaken = false;

/** After so many tests the renderer collects what is left of their pages. By itself it would keep gigabytes. */
const TESTS_PER_COLLECTION = 10;
let testCount = 0;

async function openShared(browser: Browser): Promise<SharedContext> {
  const keeper = await openPage(browser, 'portrait', 1);
  const context = keeper.context();
  const opened = { context, keeper, isSpent: false };
  const spend = () => {
    opened.isSpent = true;
  };
  keeper.on('close', spend);
  keeper.on('crash', spend);
  // A fake clock reaches all later pages of the context, and can't be taken out.
  const install = context.clock.install.bind(context.clock);
  context.clock.install = (options) => {
    spend();
    return install(options);
  };
  return opened;
}

async function fillStorage(page: Page, origin: string, items: Record<string, string>): Promise<void> {
  if (!page.url().startsWith(`${origin}/`)) await page.goto(`${origin}/appeals`);
  await page.evaluate((stored) => {
    localStorage.clear();
    Object.assign(localStorage, stored);
  }, items);
}

/** Opens an empty page for a test, as on a new device. `stored` is what the origin's storage holds for it. */
export async function openTestPage(
  browser: Browser,
  origin: string,
  size: keyof typeof SIZES = 'portrait',
  stored?: Record<string, string>,
): Promise<Page> {
  // A test's second page is another device, and a desk has no touch.
  if (isTaken || size === 'desk') {
    const page = await openPage(browser, size, 1);
    if (stored) await fillStorage(page, origin, stored);
    return page;
  }
  isTaken = true;
  if (!shared || shared.isSpent) shared = await openShared(browser);
  await fillStorage(shared.keeper, origin, stored ?? {});
  // Opened by a page, the new one starts in the same process.
  const [page] = await Promise.all([
    shared.keeper.waitForEvent('popup'),
    shared.keeper.evaluate(() => void open('about:blank', '_blank', 'noopener')),
  ]);
  if (size !== 'portrait') await page.setViewportSize(SIZES[size]);
  return page;
}

/** The tabs that the page has opened. */
export const tabsOf = (page: Page): Page[] =>
  page
    .context()
    .pages()
    .filter((other) => other !== page && other !== shared?.keeper);

/** Closes a page or a context. A handler that is still busy with one of its requests fails then, which is no fault. */
async function close(closed: Page | BrowserContext, pages: Page[]): Promise<void> {
  const unrouted = pages.map((page) => succeeds(page.unrouteAll({ behavior: 'ignoreErrors' })));
  await Promise.all([...unrouted, closed.close()]);
}

/** Closes a page. Its timers could else run on for a moment, and change the next test's storage. */
async function endPage(page: Page): Promise<void> {
  try {
    const session = await page.context().newCDPSession(page);
    await session.send('Emulation.setScriptExecutionDisabled', { value: true });
  } catch (error) {
    // A tab may close itself meanwhile.
    if (!page.isClosed()) throw error;
  }
  await close(page, [page]);
}

/**
 * What React has yet to render. A task that expired long ago tells that the page had stopped rendering: then what is missing in
 * the picture may have arrived.
 */
const READ_PENDING_WORK = `JSON.stringify([...document.querySelectorAll('*')].flatMap((element) => {
  const key = Object.keys(element).find((name) => name.startsWith('__reactContainer$'));
  const root = key && element[key].stateNode;
  if (!root?.pendingLanes) return [];
  const { pendingLanes, suspendedLanes, callbackPriority, callbackNode: task } = root;
  const overdueMs = task && Math.round(performance.now() - task.expirationTime);
  return { pendingLanes, suspendedLanes, callbackPriority, overdueMs, hasTask: Boolean(task?.callback) };
}))`;

/** Saves pictures of a failed test's pages. */
export async function keepPictures(browser: Browser, testName: string): Promise<void> {
  const pages = browser.contexts().flatMap((context) => context.pages());
  const path = (index: number) => `.cache/tests/${testName.replace(/\W+/g, '-')}-${index}.png`;
  async function keep(page: Page, index: number): Promise<void> {
    await page.screenshot({ path: path(index) });
    const pending = await page.evaluate(READ_PENDING_WORK);
    if (pending !== '[]') console.error(`${path(index)}: React still has to render ${pending}`);
  }
  await Promise.all(
    pages.filter((page) => page !== shared?.keeper).map((page, index) => succeeds(keep(page, index + 1))),
  );
}

/** Ends all that a test has opened in the browser. A failed test can run on, so its context goes too. */
export async function closeTestPages(browser: Browser, hasFailed = false): Promise<void> {
  isTaken = false;
  const kept = hasFailed || shared?.isSpent ? undefined : shared;
  // If anything below fails, the next test gets another context.
  shared = undefined;
  const { context, keeper } = kept ?? {};
  await Promise.all([
    ...browser.contexts().map((other) => other !== context && close(other, other.pages())),
    ...(context?.pages() ?? []).map((page) => page !== keeper && endPage(page)),
  ]);
  for (const event of ['request', 'response', 'console'] as const) context?.removeAllListeners(event);
  await Promise.all([
    context?.clearCookies(),
    context?.clearPermissions(),
    context?.setOffline(false),
    context?.unrouteAll(),
    ++testCount % TESTS_PER_COLLECTION === 0 && keeper?.requestGC(),
  ]);
  shared = kept;
}

/**
 * Waits until the service has received what closed pages were still sending. Later, such a request would get the response
 * that the next test plans for its own page.
 */
export async function receiveLateRequests(browser: Browser, origin: string): Promise<void> {
  shared ??= await openShared(browser);
  // The browser sends this request after theirs.
  await shared.keeper.goto(`${origin}/appeals`);
}
