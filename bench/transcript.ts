/** How smooth a big channel's chat is: the transcript at 50 lines a second, against a plain list of the same lines. */
import type { Page } from 'playwright-core';
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltPage } from '../test/browser/built-page';
import { countCpuTime } from './cpu-time';
import { report } from './harness';
import { flushTimes, MARK_FLUSHES, traceMainThread } from './trace';

const SECONDS = Number(process.env.CHAT_SECONDS ?? 20);
const LINES_A_SECOND = 50;
/** How long to send lines before measuring. The chat store is full by then. */
const WARM_UP_SECONDS = 4;

const service = await serveBuiltPage('test/stage/chat.html');
const browser = await launchBrowser();

async function openChat(query: string): Promise<Page> {
  const page = await openPage(browser);
  await page.goto(`${service.origin}/test/stage/chat.html?${query}`);
  await page.waitForFunction(`document.querySelector('[data-testid=chat-message-list]')`);
  while (service.control('chat-readers', { channel: 'orla' }) !== 1) await page.waitForTimeout(50);
  await page.evaluate(MARK_FLUSHES);
  const seconds = SECONDS + WARM_UP_SECONDS + 5;
  service.control('chat-flood', { channel: 'orla', rate: LINES_A_SECOND, seconds });
  await page.waitForTimeout(WARM_UP_SECONDS * 1000);
  return page;
}

/** Script seconds that the page uses while the flood goes on. */
async function scriptTime(page: Page): Promise<number> {
  const cpuSeconds = await countCpuTime(page);
  await page.waitForTimeout((SECONDS * 1000) / 2);
  return cpuSeconds();
}

try {
  const page = await openChat('');
  const times = flushTimes(
    await traceMainThread(browser, page, () => page.waitForTimeout((SECONDS * 1000) / 2)),
  );
  const at = (share: number, part: keyof (typeof times)[number] = 'all') => {
    const sorted = times.map((time) => time[part]).sort((a, b) => a - b);
    return (sorted[Math.floor(sorted.length * share)] ?? Number.NaN).toFixed(1);
  };
  report(
    `a flush with its render, ${times.length} of them`,
    `median ${at(0.5)} ms, 95 % within ${at(0.95)} ms`,
  );
  report('of it, taking the next lines from the socket', `median ${at(0.5, 'receiving')} ms`);

  const own = await scriptTime(page);

  // The reader scrolls up; nothing on the screen may move from then on.
  await page.mouse.move(200, 300);
  await page.mouse.wheel(0, -400);
  await page.getByTestId('chat-paused-footer').waitFor();
  const moved = await page.evaluate<number>(`(async () => {
    const row = document.elementFromPoint(100, 300);
    const tops = [];
    for (let frame = 0; frame < 120; frame++) {
      await new Promise(requestAnimationFrame);
      tops.push(row.getBoundingClientRect().top);
    }
    return Math.max(...tops) - Math.min(...tops);
  })()`);
  report('movement of the reader’s place while paused', `${moved.toFixed(1)} px`);
  await page.context().close();

  const plain = await openChat('plain');
  const other = await scriptTime(plain);
  report(
    'script time of the transcript',
    `${(own / other).toFixed(2)} × plain list  (${(own * 1000).toFixed(0)} ms against ${(other * 1000).toFixed(0)} ms)`,
  );
} finally {
  await browser.close();
  await service.close();
}
