/** What forty theatres in a row leave behind, with every feature on. Each count is taken back at the feed. */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { build } from 'vite';
import { TOKEN_KEY } from '../browser/device/account';
import { createWorld } from '../service/world';
import { launchBrowser, openPage } from '../test/browser/browser';
import { skipCorvaleFirstRun } from '../test/browser/first-run-seen';
import { serveBuiltApp } from '../tools/serve';
import { report } from './harness';

/** After how many theatres to count. By the first count, both stages have loaded and the feed has filled its tabs. */
const COUNT_AFTER = [10, 20, 30, 40];
const SAMPLES = 4;
const SAMPLE_GAP_MS = 1000;

/** The theatres to open in turn. */
const VISITS = [
  { channel: 'orla', stage: 'classic' },
  { channel: 'juniper', stage: 'corvale' },
];

/** Keeps the ids of the timers that have yet to fire in `pendingTimers`. Runs in the page. */
const TRACK_TIMERS = `{
  const pending = (globalThis.pendingTimers = new Set());
  for (const kind of ['Timeout', 'Interval']) {
    const [set, clear] = [globalThis['set' + kind], globalThis['clear' + kind]];
    globalThis['set' + kind] = (callback, ms, ...args) => {
      const id = set(() => {
        if (kind === 'Timeout') pending.delete(id);
        callback(...args);
      }, ms);
      pending.add(id);
      return id;
    };
    globalThis['clear' + kind] = (id) => {
      pending.delete(id);
      clear(id);
    };
  }
}`;

/** Returns a function that takes the page's counts. Call it before the app loads. */
async function createCounter(page: Page) {
  const devTools = await page.context().newCDPSession(page);
  await page.addInitScript(TRACK_TIMERS);
  let sockets = 0;
  page.on('websocket', (socket) => {
    sockets++;
    socket.on('close', () => sockets--);
  });
  return async (): Promise<Record<string, number>> => {
    await devTools.send('HeapProfiler.collectGarbage');
    const { nodes, jsEventListeners } = await devTools.send('Memory.getDOMCounters');
    const { usedSize } = await devTools.send('Runtime.getHeapUsage');
    return {
      'elements in the page': await page.locator('*').count(),
      'nodes, detached ones included': nodes,
      'event listeners': jsEventListeners,
      'open sockets': sockets,
      'pending timers': await page.evaluate<number>('pendingTimers.size'),
      'heap in kB': Math.round(usedSize / 1000),
    };
  };
}

async function visit(page: Page, { channel, stage }: (typeof VISITS)[number]): Promise<void> {
  await page.getByTestId(`feed-stream-${channel}`).click({ position: { x: 190, y: 200 } });
  const theatre = page.getByTestId(`${stage}-stage`);
  await theatre.getByTestId('chat-message').first().waitFor({ state: 'attached' });
  await page.goBack();
  await theatre.waitFor({ state: 'detached' });
}

const folder = mkdtempSync(join(tmpdir(), 'bench-leaks-'));
await build({ logLevel: 'error', build: { outDir: folder } });
const service = await serveBuiltApp({ port: 0, folder, world: createWorld({ isLively: true }) });
const browser = await launchBrowser();

try {
  service.control('set-flags', { 'pemmaro-corvale': true });
  const page = await openPage(browser);
  page.setDefaultTimeout(120_000);
  await page.goto(`${service.origin}/appeals`);
  await page.evaluate((key) => localStorage.setItem(key, 'me-token'), TOKEN_KEY);
  await skipCorvaleFirstRun(page);
  const count = await createCounter(page);
  await page.goto(`${service.origin}/?surface=VexoraRN`);

  const series: Record<string, number[]> = {};
  let visited = 0;
  for (const [column, theatres] of COUNT_AFTER.entries()) {
    for (; visited < theatres; visited += VISITS.length) {
      for (const next of VISITS) await visit(page, next);
    }
    // The feed's own requests and animations come and go, so the lowest sample counts.
    for (let sample = 0; sample < SAMPLES; sample++) {
      await page.waitForTimeout(SAMPLE_GAP_MS);
      for (const [name, value] of Object.entries(await count())) {
        series[name] ??= [];
        series[name][column] = Math.min(series[name][column] ?? value, value);
      }
    }
  }
  const row = (values: number[]) => values.map((value) => String(value).padStart(7)).join('');
  report('after this many theatres', row(COUNT_AFTER));
  for (const [name, values] of Object.entries(series)) report(name, row(values));
} finally {
  await browser.close();
  await service.close();
  rmSync(folder, { recursive: true });
}
