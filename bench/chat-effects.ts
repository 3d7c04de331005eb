/** What message effects cost a busy chat: the page's CPU time with one effect in twenty lines, against none. */

import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { buildApp } from './built-app';
import { countCpuTime } from './cpu-time';
import { report } from './harness';

const SECONDS = Number(process.env.CHAT_SECONDS ?? 60);
const LINES_A_SECOND = 20;

const folder = await buildApp();
const service = await serveBuiltApp({ port: 0, folder });
// Set once before either page opens, so both runs animate under the same flag value.
service.control('set-flags', { 'pemmaro-animation-engine': 'ui-thread' });
const browser = await launchBrowser();

/** Seconds of the main thread's CPU time during one flood. */
async function busySeconds(effectEvery?: number): Promise<number> {
  const page = await openPage(browser);
  await page.goto(`${service.origin}/theatre/marlow`);
  await page.getByTestId('chat-message-list').waitFor();
  // Lines sent before the page has joined the channel would not reach it, so the flood waits until
  // the service counts exactly one reader.
  while (service.control('chat-readers', { channel: 'marlow' }) !== 1) await page.waitForTimeout(50);
  // Counting starts after the page has loaded and joined, which keeps start-up work out of the
  // figure.
  const cpuSeconds = await countCpuTime(page, 'TaskDuration');
  service.control('chat-flood', { channel: 'marlow', rate: LINES_A_SECOND, seconds: SECONDS, effectEvery });
  await page.waitForTimeout(SECONDS * 1000);
  const seconds = await cpuSeconds();
  // Closing the context takes this reader away, so the next run can again wait for a count of one.
  await page.context().close();
  return seconds;
}

try {
  const plain = await busySeconds();
  const effects = await busySeconds(20);
  // With 12 s for the effects run and 10 s for the plain one, this prints 1.20 × none.
  report(
    'a busy chat with one effect in twenty lines',
    `${(effects / plain).toFixed(2)} × none  (${effects.toFixed(1)} s against ${plain.toFixed(1)} s in ${SECONDS} s)`,
  );
} finally {
  await browser.close();
  await service.close();
}
