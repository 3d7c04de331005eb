/*
 * Plays the clips feed in two rounds, with the warm player and scrubber flags on and then off.
 * Each round reports the React commits during ten seconds of playing and the median wait from a
 * swipe to the next clip's first frame. The flags are set before the page opens, and each round
 * has a page and context of its own.
 */
import type { Page } from 'playwright-core';
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { buildApp } from './built-app';
import { report } from './harness';

const SWIPES = 7;
/** A delay for every request for a clip's video: on loopback there is no wait to hide. */
const LATENCY_MS = 100;

const COUNT_COMMITS = `
  globalThis.commits = 0;
  globalThis.__REACT_DEVTOOLS_GLOBAL_HOOK__ = { supportsFiber: true, inject: () => 1, onCommitFiberRoot: () => commits++ };
`;

/**
 * Kept as source text, so each use inside the page's scripts looks up the video of the card that
 * is active at that moment.
 */
const ACTIVE_VIDEO = `document.querySelector('[data-testid=feed-clip-player] video')`;

/** Resolves to the milliseconds from the next card becoming active until its video has a frame. */
const AWAIT_NEXT_FRAME = `new Promise((resolve) => {
  const before = ${ACTIVE_VIDEO};
  let activeAt;
  const poll = () => {
    if (!before.isConnected) activeAt ??= performance.now();
    if (activeAt && ${ACTIVE_VIDEO}?.readyState >= 2) resolve(performance.now() - activeAt);
    else setTimeout(poll, 1);
  };
  poll();
})`;

/**
 * While there is no video the comparison is false, so this waits for one too.
 */
const playedUntil = (page: Page, seconds: number) =>
  page.waitForFunction(`${ACTIVE_VIDEO}?.currentTime >= ${seconds}`);

const folder = await buildApp();
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();
try {
  for (const isWarm of [true, false]) {
    await service.control('set-flags', {
      'discovery-feed-clips-player-warm': isWarm,
      'pemmaro-clips-mdf-scrubbar': isWarm,
    });
    const page = await openPage(browser);
    // React looks for the DevTools hook as it starts, so the counter must be there before the
    // page's own scripts.
    await page.addInitScript(COUNT_COMMITS);
    await page.route('**/media/clips/**', (route) => void setTimeout(() => route.continue(), LATENCY_MS));
    await page.goto(`${service.origin}/?tab=clips`);
    await playedUntil(page, 2);
    // Without this check a hook that React ignored would pass for a perfect zero.
    if (!(await page.evaluate('commits'))) throw new Error('React does not report its renders');
    await page.evaluate('commits = 0');
    await playedUntil(page, 12);
    report(
      `10 s of playing, ${isWarm ? 'scrubber' : 'plain bar'}`,
      `${await page.evaluate('commits')} renders`,
    );

    const waits: number[] = [];
    await page.mouse.move(200, 400);
    for (let swipe = 0; swipe < SWIPES; swipe++) {
      // The watcher is started first, because it must note the old video before the wheel moves it
      // away.
      const [wait] = await Promise.all([page.evaluate<number>(AWAIT_NEXT_FRAME), page.mouse.wheel(0, 700)]);
      waits.push(wait);
      await playedUntil(page, 1);
    }
    // The middle of seven sorted waits, at index 3, so one slow swipe doesn't shift the result.
    const median = waits.sort((a, b) => a - b)[Math.floor(SWIPES / 2)] ?? 0;
    report(`swipe to first frame, ${isWarm ? 'warmed' : 'not warmed'}`, `${Math.round(median)} ms`);
    await page.context().close();
  }
} finally {
  await browser.close();
  await service.close();
}
