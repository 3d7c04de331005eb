import type { Browser } from 'playwright-core';
import { openPage } from '../test/browser/browser';
import { median } from './harness';

/** The address of the empty page, which the build must include. */
export const EMPTY_PAGE = 'bench/empty/index.html';

interface Start {
  shownAtMs: number;
  scriptBytes: number;
}

/** Resolves `start` on the first frame that shows the element. Runs in the page. */
const WATCH = `(selector) => {
  globalThis.start = new Promise((resolve) => {
    const look = () => {
      if (!document.querySelector(selector)) return requestAnimationFrame(look);
      // The video library loads beside the first card, which doesn't wait for it.
      const scripts = performance.getEntriesByType('resource').filter(({ name }) => /assets.(?!hls).*js$/.test(name));
      resolve({
        shownAtMs: performance.now(),
        scriptBytes: scripts.reduce((sum, script) => sum + script.decodedBodySize, 0),
      });
    };
    look();
  });
}`;

/** Times a first visit to the feed and to an empty React Native page, in turns. */
export async function measureStarts(browser: Browser, origin: string, rounds: number) {
  async function open(path: string, selector: string): Promise<Start> {
    const page = await openPage(browser);
    await page.addInitScript(`(${WATCH})(${JSON.stringify(selector)})`);
    await page.goto(origin + path, { waitUntil: 'commit' });
    const start = await page.evaluate<Start>('start');
    await page.context().close();
    return start;
  }

  const app: Start[] = [];
  const empty: Start[] = [];
  for (let round = 0; round < rounds; round++) {
    empty.push(await open(`/${EMPTY_PAGE}`, '#root *'));
    app.push(await open('/?surface=VexoraRN', '[data-testid^="feed-stream-"]'));
  }
  return {
    appMs: app.map(({ shownAtMs }) => shownAtMs),
    emptyMs: empty.map(({ shownAtMs }) => shownAtMs),
    scriptKilobytes: Math.round(median(app.map(({ scriptBytes }) => scriptBytes)) / 1000),
  };
}
