/*
 * Compares the Corvale stage with the classic one, from a tap in the feed to the first picture and
 * the first chat line. It then counts React renders outside the transcript on one Corvale page
 * during progress reports, chat lines, a slide and a pinch. Last, it counts playlist requests
 * while the viewport turns to landscape and back. The stage flag belongs to the shared service, so
 * the two timing runs must follow each other.
 */
import type { Page } from 'playwright-core';
import { TOKEN_KEY } from '../browser/device/account';
import { launchBrowser, openPage, SIZES } from '../test/browser/browser';
import { skipCorvaleFirstRun } from '../test/browser/first-run-seen';
import { serveBuiltApp } from '../tools/serve';
import { buildApp } from './built-app';
import { COUNT_RENDERS } from './count-renders';
import { report, reportRatio } from './harness';
import { type TapTimes, WATCH } from './watch-tap';

const CHANNEL = 'juniper';
/** A channel without captions, whose cues would count as renders. */
const UNCAPTIONED_CHANNEL = 'tamsin';
const TAPS = 4;
const LINES = 20;
const REPORTS = 10;
const MOVES = 20;

/**
 * Media events don't bubble, so the listener has to capture them. The strict comparison resolves
 * on exactly the tenth event.
 */
const AWAIT_REPORTS = `new Promise((resolve) => {
  let count = 0;
  document.addEventListener('timeupdate', () => ++count === ${REPORTS} && resolve(), true);
})`;

const folder = await buildApp();
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

async function open(path: string, isCorvale: boolean): Promise<Page> {
  await service.control('set-flags', { 'pemmaro-corvale': isCorvale });
  const page = await openPage(browser);
  // Local storage belongs to an origin, so some page of the service must be open before the token
  // can be written; the real path is loaded after that.
  await page.goto(`${service.origin}/appeals`);
  await page.evaluate((key) => localStorage.setItem(key, 'viewer-token'), TOKEN_KEY);
  await skipCorvaleFirstRun(page);
  // Must be registered before the next navigation, so that React finds the hook when it starts.
  await page.addInitScript(COUNT_RENDERS);
  await page.goto(service.origin + path);
  return page;
}

async function timeTaps(isCorvale: boolean) {
  const page = await open('/?surface=VexoraRN', isCorvale);
  const card = page.getByTestId(`feed-stream-${CHANNEL}`);
  const times: TapTimes[] = [];
  // Runs five times for four results, since the first tap is discarded below.
  for (let tap = 0; tap <= TAPS; tap++) {
    await card.scrollIntoViewIfNeeded();
    // Wait out the feed's own work, which isn't the theatre's.
    await page.waitForTimeout(1000);
    // The watcher has to be in place before the click that it times.
    await page.evaluate(`(${WATCH})()`);
    await card.click({ position: { x: 190, y: 200 } });
    times.push(await page.evaluate('times'));
    await page.getByTestId(isCorvale ? 'corvale-stage' : 'classic-stage').waitFor();
    await page.goBack();
  }
  await page.context().close();
  // The first tap also loads the code.
  const later = times.slice(1);
  return { video: later.map(({ video }) => video), chat: later.map(({ chat }) => chat) };
}

async function countRenders(page: Page, name: string, act: () => Promise<unknown>): Promise<void> {
  await page.evaluate('renders.length = 0');
  await act();
  const renders = await page.evaluate<string[]>('renders');
  // Entries without a name count as outside too. From chat-line, composer, composer this leaves
  // two renders, and the report names composer once.
  const outside = renders.filter((id) => !id?.startsWith('chat-'));
  const where = outside.length > 0 ? `: ${[...new Set(outside)].join(', ')}` : '';
  report(name, `${outside.length} renders outside the transcript${where}`);
}

try {
  // The array's entries are awaited in order, so the classic run has finished before the flag
  // changes for the second.
  const [classic, corvale] = [await timeTaps(false), await timeTaps(true)];
  reportRatio('tap to the first picture, against the classic stage', corvale.video, classic.video);
  reportRatio('tap to the first chat line, against the classic stage', corvale.chat, classic.chat);

  const page = await open(`/theatre/${UNCAPTIONED_CHANNEL}?hasPortraitRendition=true`, true);
  await page.getByTestId('composer').waitFor();
  // Wait until the top bar has stopped moving.
  await page.waitForTimeout(7000);
  await countRenders(page, `${REPORTS} progress reports`, () => page.evaluate(AWAIT_REPORTS));
  await countRenders(page, `${LINES} chat lines`, async () => {
    for (let line = 1; line <= LINES; line++) {
      await service.control('chat-say', {
        channel: UNCAPTIONED_CHANNEL,
        login: 'mira',
        text: `line ${line}.`,
      });
      await page.getByText(`line ${line}.`).waitFor();
    }
  });

  await page.mouse.move(100, 200);
  await page.mouse.down();
  // Gets the slide under way before counting, so its start isn't charged to the moves.
  await page.mouse.move(100, 230, { steps: 4 });
  await page.waitForTimeout(300);
  await countRenders(page, `${MOVES} slide moves`, () => page.mouse.move(100, 280, { steps: MOVES }));
  // Goes back to the starting point before the release, so the slide ends where it began.
  await page.mouse.move(100, 200, { steps: 4 });
  await page.mouse.up();

  // A pinch needs two touch points at once, which the mouse can't give, so the touches are sent
  // through the DevTools protocol.
  const touchscreen = await page.context().newCDPSession(page);
  // Places two fingers evenly around x = 195: a spread of 40 puts them at 155 and 235.
  const touch = (type: 'touchStart' | 'touchMove', spread: number) =>
    touchscreen.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: [-spread, spread].map((dx, id) => ({ id, x: 195 + dx, y: 250 })),
    });
  await touch('touchStart', 40);
  for (const spread of [50, 60]) await touch('touchMove', spread);
  await page.waitForTimeout(300);
  await countRenders(page, `${MOVES} pinch moves`, async () => {
    // Carries on from the spread of 60 reached above, in steps of 4 from 64 to 140.
    for (let move = 1; move <= MOVES; move++) await touch('touchMove', 60 + 4 * move);
  });
  await touchscreen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });

  await page.goto(`${service.origin}/theatre/${CHANNEL}?hasPortraitRendition=true`);
  await page.getByTestId('corvale-chat-band').waitFor();
  // Playback is well under way before the listener is added, so the requests of the first start
  // don't count.
  await page.evaluate(AWAIT_REPORTS);
  let playlists = 0;
  page.on('request', (request) => {
    if (new URL(request.url()).pathname.endsWith(`/${CHANNEL}.m3u8`)) playlists++;
  });
  await page.setViewportSize(SIZES.landscape);
  await page.getByTestId('classic-stage').waitFor();
  await page.setViewportSize(SIZES.portrait);
  await page.getByTestId('corvale-chat-band').waitFor();
  // Ten more progress reports show that the picture still plays, and leave time for a late
  // playlist request to be counted.
  await page.evaluate(AWAIT_REPORTS);
  report('two changes of stage with the same picture', `${playlists} master playlist requests`);
} finally {
  await browser.close();
  await service.close();
}
