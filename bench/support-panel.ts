import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { buildApp } from './built-app';
import { report } from './harness';
import { countRenderedRows } from './rendered-rows';

const SETTLE_MS = 3000;
/** How long to watch the marquee: it turns two pages in this time. */
const WATCH_MS = 12_000;
const COUNT_RENDERED_PIECES = countRenderedRows(
  '[data-testid^="support-panel-mode-"], [data-testid="subscription-grid"], [data-testid="web-pricing"]',
);

/** Keeps the ids of pending timers. Runs in the page, before the app. */
const TRACK_TIMERS = `
  globalThis.timers = new Set();
  for (const kind of ['Timeout', 'Interval']) {
    const [set, clear] = [globalThis['set' + kind], globalThis['clear' + kind]];
    globalThis['set' + kind] = (run, ...rest) => {
      const id = set((...args) => (kind === 'Timeout' && timers.delete(id), run(...args)), ...rest);
      timers.add(id);
      return id;
    };
    globalThis['clear' + kind] = (id) => (timers.delete(id), clear(id));
  }
`;

const folder = await buildApp();
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

try {
  service.control('set-flags', { pemmaro_t2t3_subs: 'treatment', 'pemmaro-animation-engine': 'ui-thread' });
  const page = await openPage(browser);
  await page.addInitScript(TRACK_TIMERS);
  const prefetched = page.waitForResponse('**/store/prices');
  await page.goto(`${service.origin}/theatre/orla`);
  await prefetched;
  await page.waitForTimeout(WATCH_MS);

  const requests: string[] = [];
  page.on('request', (request) => requests.push(`${request.url()} ${request.postData()}`));
  const count = (text: string) => String(requests.filter((request) => request.includes(text)).length);
  const countTimers = () => page.evaluate<string>('String(timers.size)');
  report('timers before opening', await countTimers());
  await page.getByTestId('support-subscribe').click();
  await page.getByTestId('subscription-card-1').waitFor();
  await page.waitForTimeout(SETTLE_MS);
  report('pricing requests by opening', count('GetSubscriptionPricing'));
  report('store price calls by opening', count('/store/prices'));

  await page.evaluate(COUNT_RENDERED_PIECES);
  await page.waitForTimeout(WATCH_MS);
  report('panel pieces rendered by the running marquee', await page.evaluate<string>(COUNT_RENDERED_PIECES));
  report('timers while open', await countTimers());

  await page.getByTestId('support-panel-close').click();
  await page.getByTestId('support-panel').waitFor({ state: 'detached' });
  await page.waitForTimeout(SETTLE_MS);
  report('timers after closing', await countTimers());
} finally {
  await browser.close();
  await service.close();
}
