import type { Page } from 'playwright-core';
import { build } from 'vite';
import { domains } from '../service/domains';
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { temporaryFolder } from './built-app';
import { CARD_HEIGHT, CARDS, createCrowdedWorld, measure } from './fling';
import { median, report } from './harness';

const folder = temporaryFolder();

/** Counts React's commits through the hook that its developer tools use. */
const COUNT_COMMITS = `window.commits = 0;
window.__REACT_DEVTOOLS_GLOBAL_HOOK__ = { supportsFiber: true, inject: () => 1, onCommitFiberRoot: () => window.commits++ }`;

const DRAG_FRAMES = 100;

/** Drags the stories shelf most of the way open and back, and counts the commits between grab and release. */
async function countDragCommits(page: Page): Promise<number> {
  const nextFrame = () => page.evaluate('new Promise(requestAnimationFrame)');
  await page.mouse.move(200, 400);
  await page.mouse.down();
  const before = await page.evaluate<number>('commits');
  for (let frame = 1; frame <= DRAG_FRAMES; frame++) {
    await page.mouse.move(200, 400 + 140 * Math.sin((Math.PI * frame) / DRAG_FRAMES));
    await nextFrame();
  }
  const commits = (await page.evaluate<number>('commits')) - before;
  await page.mouse.up();
  // A mouse left over the list would hover every card of the fling, which a finger doesn't.
  await page.mouse.move(-1, -1);
  return commits;
}

await build({ logLevel: 'error', build: { outDir: folder, emptyOutDir: true } });
const service = await serveBuiltApp({ port: 0, folder, world: createCrowdedWorld() });
// Everything on, as under `npm start`.
await service.control('set-flags', Object.assign({}, ...domains.map(({ flags }) => flags)));
const browser = await launchBrowser();
// Silences the console: forwarding each line to this process costs more than logging it.
const SILENCE = 'console.log = console.info = () => {}';
try {
  const page = await openPage(browser);
  await page.addInitScript(SILENCE);
  await page.addInitScript(COUNT_COMMITS);
  await page.goto(`${service.origin}/?surface=VexoraRN`);
  await page.getByTestId('feed-stream-orla').waitFor();
  await page.evaluate(`vexoraHost.signIn('me')`);
  await page.getByTestId('story-orla').waitFor({ state: 'attached' });
  await page.getByTestId('feed-stream-orla').waitFor();
  // Wait out the app's start-up work, which isn't the feed's.
  await page.waitForTimeout(3000);
  const dragCommits = await countDragCommits(page);
  // The shelf pins the list until it has folded.
  await page.waitForTimeout(1000);
  const feed = await measure(page, '[data-testid="feed-live"] div', CARD_HEIGHT * CARDS);

  if (feed.distance < CARD_HEIGHT * CARDS) throw new Error(`The fling stopped at ${feed.distance}`);

  const pictures = await page.evaluate(
    `[...document.images].map(({ src }) => src).filter((src) => src.includes('360'))`,
  );
  const plain = await openPage(browser);
  await plain.goto(`${service.origin}/images/none`);
  const rows = Array.from({ length: CARDS + 10 }, (_, index) => {
    const list = pictures as string[];
    return `<img src="${list[index % list.length]}&row=${index}" style="display:block;width:100%;height:${CARD_HEIGHT}px">`;
  });
  await plain.setContent(`<div id="list" style="height:794px;overflow:auto">${rows.join('')}</div>`);
  const baseline = await measure(plain, '#list', CARD_HEIGHT * CARDS);

  const longest = Math.max(0, ...feed.tasks);
  report(`longest task over ${CARDS} cards`, longest > 0 ? `${longest.toFixed(0)} ms` : 'below 50 ms');
  report('tasks of 50 ms and more', String(feed.tasks.length));
  report(
    'frame at the median',
    `${median(feed.frames).toFixed(1)} ms (images alone ${median(baseline.frames).toFixed(1)} ms)`,
  );
  const seconds = (side: typeof feed) =>
    `${(side.scriptMs * 1000).toFixed(0)} ms in ${side.frames.length} frames`;
  report('script', `${seconds(feed)}, images alone ${seconds(baseline)}`);
  report('renders in a drag of the stories shelf', `${dragCommits} in ${DRAG_FRAMES} frames`);
} finally {
  await browser.close();
  await service.close();
}
