import type { Page } from 'playwright-core';
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { buildApp } from './built-app';
import { COUNT_RENDERS } from './count-renders';
import { report } from './harness';

const MOVES = 40;
const REPORTS = 20;

const AWAIT_REPORTS = `new Promise((resolve) => {
  let count = 0;
  document.addEventListener('timeupdate', () => ++count === ${REPORTS} && resolve(), true);
})`;

const SCRUBBER = /^(dvr-|corvale-vod-controls)/;

async function count(page: Page, name: string, act: () => Promise<unknown>): Promise<void> {
  await page.evaluate('renders.length = 0');
  await act();
  const renders = await page.evaluate<string[]>('renders');
  const outside = renders.filter((id) => !SCRUBBER.test(id));
  const where = outside.length > 0 ? `: ${[...new Set(outside)].join(', ')}` : '';
  report(
    name,
    `${renders.length - outside.length} renders in the scrubber, ${outside.length} outside${where}`,
  );
}

const folder = await buildApp();
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();
try {
  await service.control('set-flags', { 'pemmaro-corvale': true, 'pemmaro-corvale-vod': true });
  for (const [name, path, testId] of [
    ['rewind', '/theatre/orla', 'dvr-controls-scrubber'],
    ['past broadcast', '/theatre?videoId=90201', 'corvale-vod-controls-scrubber'],
  ] as const) {
    const page = await openPage(browser);
    await page.addInitScript(COUNT_RENDERS);
    await page.goto(service.origin + path);
    const bar = page.getByTestId(testId);
    await bar.click();
    // Keyboard focus keeps the controls from fading.
    await bar.press('Shift');
    await page.evaluate(AWAIT_REPORTS);
    await count(page, `${name}, ${REPORTS} progress reports`, () => page.evaluate(AWAIT_REPORTS));

    await page.getByTestId('player-controls-play-pause').click();
    const { x, y } = (await bar.boundingBox()) as { x: number; y: number };
    await page.mouse.move(x + 30, y + 20);
    await page.mouse.down();
    await page.mouse.move(x + 50, y + 20, { steps: 4 });
    await page.waitForTimeout(1000);
    await count(page, `${name}, ${MOVES} drag moves`, () =>
      page.mouse.move(x + 200, y + 20, { steps: MOVES }),
    );
    await page.context().close();
  }
} finally {
  await browser.close();
  await service.close();
}
