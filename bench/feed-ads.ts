import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { buildApp } from './built-app';
import { createCrowdedWorld, measure } from './fling';
import { report } from './harness';

const DISTANCE = 30_000;

/** Counts the components that rendered in the commit that showed the first ad, by the row that they are in. */
const COUNT_RENDERS = `console.log = console.info = () => {};
window.__REACT_DEVTOOLS_GLOBAL_HOOK__ = { supportsFiber: true, inject: () => 1, onCommitFiberRoot(_, root) {
  if (window.renders || !document.querySelector('[data-testid=feed-ad-display]')) return;
  window.renders = { ad: 0, stream: 0 };
  const PERFORMED_WORK = 1;
  (function visit(fiber, row) {
    row ??= /^feed-(ad|stream)-/.exec(fiber.memoizedProps?.testID)?.[1];
    if (row && fiber.flags & PERFORMED_WORK) renders[row]++;
    if (fiber.child === fiber.alternate?.child) return;
    for (let child = fiber.child; child; child = child.sibling) visit(child, row);
  })(root.current);
} }`;

const folder = await buildApp();
const service = await serveBuiltApp({ port: 0, folder, world: createCrowdedWorld() });
const browser = await launchBrowser();

async function fling(on: boolean) {
  service.control('ads', { on });
  service.control('feed-ads', { next: ['html'], delay: 2 });
  const page = await openPage(browser);
  await page.addInitScript(COUNT_RENDERS);
  await page.goto(`${service.origin}/?surface=VexoraRN`);
  await page.getByTestId('feed-stream-orla').waitFor();
  // Wait out the app's start-up work, and the first ad.
  await page.waitForTimeout(4000);
  if (on) await page.waitForFunction('window.renders');
  const renders = await page.evaluate<{ ad: number; stream: number }>('window.renders ??= {}');
  const { scriptMs, tasks } = await measure(page, '[data-testid="feed-live"] div', DISTANCE);
  await page.context().close();
  return { scriptMs, tasks, renders };
}

try {
  const plain = await fling(false);
  const withAds = await fling(true);
  const requests = service.control('records', { kind: 'ad', name: 'request /ads/feeds' }) as {
    details: { inFlight: number };
  }[];
  report('script in a fling, with ads against without', `${(withAds.scriptMs / plain.scriptMs).toFixed(2)}x`);
  report('tasks of 50 ms and more', `${withAds.tasks.length} with ads, ${plain.tasks.length} without`);
  report(
    'most ad requests in flight',
    `${Math.max(...requests.map(({ details }) => details.inFlight))} of ${requests.length}`,
  );
  report(
    'renders in other rows when a slot fills',
    `${withAds.renders.stream} (${withAds.renders.ad} in its own)`,
  );
} finally {
  await browser.close();
  await service.close();
}
