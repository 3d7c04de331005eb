import { issuePlaybackToken } from '../service/media/token';
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltPage } from '../test/browser/built-page';
import { median, report } from './harness';
import type { Measure } from './player/page';

const ROUNDS = 15;
const CHANNEL = 'orla';

const service = await serveBuiltPage('bench/player/index.html');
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
      // The first rounds only warm up the JIT.
      if (round >= 0) times[name].push(time);
    }
  }
  const bare = median(times.bare);
  for (const [name, label] of [
    ['player', 'mount to first frame'],
    ['preloaded', 'the same, loaded ahead'],
  ] as const) {
    const own = median(times[name]);
    report(
      label,
      `${(own / bare).toFixed(2)} × <video>  (${own.toFixed(0)} ms against ${bare.toFixed(0)} ms)`,
    );
  }
} finally {
  await browser.close();
  await service.close();
}
