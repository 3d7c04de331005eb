/** Measures the time to the app's first paint, against an empty React Native page. */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build, preview } from 'vite';
import { launchBrowser, openPage } from '../test/browser/browser';
import { compare } from './harness';

const outDir = mkdtempSync(join(tmpdir(), 'start-'));
await build({
  logLevel: 'error',
  build: { outDir, emptyOutDir: true, rolldownOptions: { input: ['index.html', 'bench/empty/index.html'] } },
});
const server = await preview({ logLevel: 'warn', build: { outDir }, preview: { host: '127.0.0.1' } });
const origin = server.resolvedUrls?.local[0];
const browser = await launchBrowser();

/** Opens the page as a first-time visitor, and waits until it shows text. */
async function open(path: string): Promise<void> {
  const page = await openPage(browser);
  await page.goto(`${origin}${path}`, { waitUntil: 'commit' });
  await page.waitForFunction(() => document.querySelector('#root')?.textContent);
  await page.context().close();
}

try {
  await compare({
    name: 'first picture of the app against an empty page',
    ours: () => open('?surface=VexoraRN'),
    baseline: () => open('bench/empty/index.html'),
  });
} finally {
  await browser.close();
  await server.close();
  rmSync(outDir, { recursive: true });
}
