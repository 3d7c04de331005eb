import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { extname, join } from 'node:path';
import { build } from 'vite';
import { startService } from '../service';
import { send } from '../service/http';
import { issuePlaybackToken } from '../service/media/token';
import { launchBrowser, openPage } from '../test/browser/browser';
import { report } from './harness';
import type { Measure } from './player/page';

const ROUNDS = 15;
const CHANNEL = 'orla';

const folder = mkdtempSync(join(tmpdir(), 'bench-player-'));
await build({
  logLevel: 'error',
  base: './',
  build: { outDir: folder, rolldownOptions: { input: 'bench/player/index.html' } },
});
const service = await startService({
  fallback(request, response) {
    const path = new URL(request.url ?? '/', 'http://localhost').pathname;
    const type = extname(path) === '.js' ? 'text/javascript' : 'text/html';
    send(response, 200, type, readFileSync(join(folder, path)));
  },
});
const browser = await launchBrowser();
try {
  const page = await openPage(browser);
  await page.goto(`${service.origin}/bench/player/index.html`);
  await page.waitForFunction('globalThis.measures');

  const token = JSON.stringify(issuePlaybackToken({ kind: 'live', id: CHANNEL }));
  const times: Record<Measure, number[]> = { bare: [], player: [], preloaded: [] };
  for (let round = -2; round < ROUNDS; round++) {
    for (const name of Object.keys(times) as Measure[]) {
      const time = await page.evaluate<number>(`measures.${name}('${CHANNEL}', ${token})`);
      // The first rounds compile.
      if (round >= 0) times[name].push(time);
    }
  }
  const median = (name: Measure) => times[name].sort((a, b) => a - b)[Math.floor(ROUNDS / 2)] as number;
  const bare = median('bare');
  for (const [name, label] of [
    ['player', 'mount to first frame'],
    ['preloaded', 'the same, loaded ahead'],
  ] as const) {
    const own = median(name);
    report(
      label,
      `${(own / bare).toFixed(2)} × <video>  (${own.toFixed(0)} ms against ${bare.toFixed(0)} ms)`,
    );
  }
} finally {
  await browser.close();
  await service.close();
  rmSync(folder, { recursive: true });
}
