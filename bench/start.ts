/** Measures a first-time visitor's wait for the feed's first card, against an empty React Native page. */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build } from 'vite';
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { median, report, reportRatio } from './harness';

const ROUNDS = 9;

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

const folder = mkdtempSync(join(tmpdir(), 'bench-start-'));
await build({
  logLevel: 'error',
  build: { outDir: folder, rolldownOptions: { input: ['index.html', 'bench/empty/index.html'] } },
});
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

async function open(path: string, selector: string): Promise<Start> {
  const page = await openPage(browser);
  await page.addInitScript(`(${WATCH})(${JSON.stringify(selector)})`);
  await page.goto(service.origin + path, { waitUntil: 'commit' });
  const start = await page.evaluate<Start>('start');
  await page.context().close();
  return start;
}

try {
  const app: Start[] = [];
  const empty: Start[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    empty.push(await open('/bench/empty/index.html', '#root *'));
    app.push(await open('/?surface=VexoraRN', '[data-testid^="feed-stream-"]'));
  }
  const timesOf = (starts: Start[]) => starts.map(({ shownAtMs }) => shownAtMs);
  reportRatio('start to the first card, against an empty page', timesOf(app), timesOf(empty));
  const bytes = median(app.map(({ scriptBytes }) => scriptBytes));
  report('script loaded at the first card', `${(bytes / 1000).toFixed(0)} kB`);
} finally {
  await browser.close();
  await service.close();
  rmSync(folder, { recursive: true });
}
