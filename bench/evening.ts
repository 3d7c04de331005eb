/** Measures feed, theatre and chat with every feature on, as under `npm start`, for docs/performance.md. */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { build } from 'vite';
import { TOKEN_KEY } from '../browser/device/account';
import type { Service } from '../service';
import { domains } from '../service/domains';
import { issuePlaybackToken } from '../service/media/token';
import { launchBrowser, openPage } from '../test/browser/browser';
import { skipCorvaleFirstRun } from '../test/browser/first-run-seen';
import { serveBuiltApp } from '../tools/serve';
import { COUNT_RENDERS } from './count-renders';
import { EMPTY_PAGE, measureStarts } from './first-card';
import { CARD_HEIGHT, CARDS, createCrowdedWorld, measure } from './fling';
import { report, reportRatio } from './harness';
import { cpuMsOf, flushTimes, MARK_FLUSHES, tasksOf, traceMainThread } from './trace';
import { type TapTimes, WATCH } from './watch-tap';

const STARTS = 7;
const TAPS = 11;
const LINES_A_SECOND = 50;
/** How long to send lines before measuring. The chat store is full by then. */
const FILLING_SECONDS = 4;
const FLOOD_SECONDS = 6;
/** How long a flush goes on getting cheaper, while the browser compiles the code for it. */
const COMPILING_SECONDS = 10;
const QUIET_SECONDS = 10;
/** How long to wait for a new theatre to hide its controls and introduce its guests. */
const OPENING_MS = 10_000;
const PAUSE_MS = 3000;
const MAX_PAUSE_WAITS = 6;
const LONG_TASK_MS = 50;

const PLAYER_PAGE = 'bench/player/index.html';
const TRANSCRIPT_PAGE = 'test/stage/chat.html';
const FEED_PATH = '/?surface=VexoraRN';
const STAGES = ['classic', 'corvale'] as const;
type Stage = (typeof STAGES)[number];
/** A channel that streams in portrait too, as the Corvale stage requires. */
const TAPPED_CHANNEL = 'juniper';
/** A channel without captions, whose cues would count as renders. */
const QUIET_CHANNEL = 'tamsin';

/** Silences the console: forwarding each line to this process costs more than logging it. */
const SILENCE = 'console.log = console.info = () => {}';

const folder = mkdtempSync(join(tmpdir(), 'bench-evening-'));
const pagesFolder = join(folder, 'pages');
await build({
  logLevel: 'error',
  build: { outDir: folder, rolldownOptions: { input: ['index.html', EMPTY_PAGE] } },
});
// A build of their own: as further entries they would change how the app is split into chunks.
await build({
  logLevel: 'error',
  base: '/pages/',
  build: { outDir: pagesFolder, rolldownOptions: { input: [PLAYER_PAGE, TRANSCRIPT_PAGE] } },
});
const browser = await launchBrowser();

async function openSignedIn(service: Service, path: string, stage: Stage, initScript = ''): Promise<Page> {
  service.control('set-flags', { 'pemmaro-corvale': stage === 'corvale' });
  const page = await openPage(browser);
  await page.goto(`${service.origin}/appeals`);
  await page.evaluate((key) => localStorage.setItem(key, 'viewer-token'), TOKEN_KEY);
  await skipCorvaleFirstRun(page);
  await page.addInitScript(`${SILENCE};${initScript}`);
  await page.goto(service.origin + path);
  return page;
}

async function openQuietTheatre(service: Service, stage: Stage, initScript?: string): Promise<Page> {
  const path = `/theatre/${QUIET_CHANNEL}?hasPortraitRendition=true`;
  const page = await openSignedIn(service, path, stage, initScript);
  await page.getByTestId(`${stage}-stage`).waitFor();
  await page.getByTestId('composer').waitFor();
  return page;
}

async function start(service: Service): Promise<void> {
  const { appMs, emptyMs, scriptKilobytes } = await measureStarts(browser, service.origin, STARTS);
  reportRatio('start to the first card, against an empty page', appMs, emptyMs);
  report('script loaded at the first card', `${scriptKilobytes} kB`);
}

async function tap(service: Service): Promise<void> {
  const token = JSON.stringify(issuePlaybackToken({ kind: 'live', id: TAPPED_CHANNEL }));
  const bare = await openPage(browser);
  await bare.goto(`${service.origin}/pages/${PLAYER_PAGE}`);
  await bare.waitForFunction('globalThis.measures');
  async function timePlayerAlone(): Promise<number[]> {
    const times: number[] = [];
    for (let count = 0; count <= TAPS; count++) {
      times.push(await bare.evaluate<number>(`measures.player('${TAPPED_CHANNEL}', ${token})`));
    }
    // The first round of each side warms up the JIT.
    return times.slice(1);
  }
  for (const stage of STAGES) {
    // Before and after the taps, because the machine's load changes meanwhile.
    const alone = await timePlayerAlone();
    const page = await openSignedIn(service, FEED_PATH, stage);
    const card = page.getByTestId(`feed-stream-${TAPPED_CHANNEL}`);
    const taps: TapTimes[] = [];
    for (let count = 0; count <= TAPS; count++) {
      await card.scrollIntoViewIfNeeded();
      // Wait out the feed's own work, which isn't the theatre's.
      await page.waitForTimeout(1500);
      await page.evaluate(`(${WATCH})()`);
      await card.click({ position: { x: 190, y: 200 } });
      taps.push(await page.evaluate<TapTimes>('times'));
      await page.getByTestId(`${stage}-stage`).waitFor();
      await page.goBack();
    }
    await page.context().close();
    alone.push(...(await timePlayerAlone()));
    for (const [name, key] of [
      ['picture', 'video'],
      ['movement', 'moving'],
    ] as const) {
      const times = taps.slice(1).map((tap) => tap[key]);
      reportRatio(`tap to ${name}, against the player alone: ${stage}`, times, alone);
    }
  }
}

async function fling(service: Service): Promise<void> {
  const page = await openSignedIn(service, FEED_PATH, 'corvale');
  await page.getByTestId('feed-stream-orla').waitFor();
  // Wait out the app's start-up work, which isn't the feed's.
  await page.waitForTimeout(4000);
  const events = await traceMainThread(browser, page, async () => {
    const { distance } = await measure(page, '[data-testid="feed-live"] div', CARD_HEIGHT * CARDS);
    if (distance < CARD_HEIGHT * CARDS) throw new Error(`The fling stopped at ${distance}`);
  });
  const tasks = tasksOf(events).map(cpuMsOf);
  const longest = tasks.reduce((most, ms) => Math.max(most, ms), 0);
  const ads = service.control('records', { kind: 'ad', name: 'request /ads/feeds' }) as unknown[];
  report(
    `tasks of ${LONG_TASK_MS} ms in a fling over ${CARDS} cards`,
    `${tasks.filter((ms) => ms >= LONG_TASK_MS).length}  (the longest ${longest.toFixed(0)} ms; ${ads.length} ads requested)`,
  );
}

/** The main thread's milliseconds for each flush, in the first seconds of a busy chat and later. */
interface FlushTimes {
  first: number[];
  later: number[];
}

async function timeFlushes(service: Service, page: Page): Promise<FlushTimes> {
  const channel = QUIET_CHANNEL;
  await page.getByTestId('chat-message-list').waitFor({ state: 'attached' });
  while (service.control('chat-readers', { channel }) !== 1) await page.waitForTimeout(50);
  await page.evaluate(MARK_FLUSHES);
  const flood = (seconds: number) => {
    service.control('chat-flood', { channel, rate: LINES_A_SECOND, seconds });
    return page.waitForTimeout(seconds * 1000);
  };
  const measureFlood = async () => {
    const events = await traceMainThread(browser, page, () => flood(FLOOD_SECONDS));
    return flushTimes(events).map(({ all }) => all);
  };
  await flood(FILLING_SECONDS);
  const first = await measureFlood();
  await flood(COMPILING_SECONDS);
  const later = await measureFlood();
  await page.context().close();
  return { first, later };
}

async function flush(service: Service): Promise<void> {
  async function timeTranscript(): Promise<FlushTimes> {
    const page = await openPage(browser);
    await page.goto(`${service.origin}/pages/${TRANSCRIPT_PAGE}?channel=${QUIET_CHANNEL}`);
    return timeFlushes(service, page);
  }
  // Before and after the theatres, because the machine's load changes meanwhile.
  const alone = [await timeTranscript()];
  const theatres: (FlushTimes & { stage: Stage })[] = [];
  for (const stage of STAGES) {
    theatres.push({ stage, ...(await timeFlushes(service, await openQuietTheatre(service, stage))) });
  }
  alone.push(await timeTranscript());
  for (const [phase, name] of [
    ['first', 'chat flush in the first seconds'],
    ['later', 'chat flush'],
  ] as const) {
    const baseline = alone.flatMap((times) => times[phase]);
    for (const { stage, [phase]: times } of theatres) {
      reportRatio(`${name}, against the transcript alone: ${stage}`, times, baseline);
    }
  }
}

/** Waits for a pause in the renders, which comes later on a busy machine. Bounded, so a ticker is still counted. */
async function waitOutOpening(page: Page): Promise<void> {
  const takeRenders = () => page.evaluate<number>('renders.splice(0).length');
  await page.waitForTimeout(OPENING_MS);
  if ((await takeRenders()) === 0) throw new Error('The page counts no renders');
  for (let wait = 0; wait < MAX_PAUSE_WAITS; wait++) {
    await page.waitForTimeout(PAUSE_MS);
    if ((await takeRenders()) === 0) return;
  }
}

async function quiet(service: Service): Promise<void> {
  for (const stage of STAGES) {
    const page = await openQuietTheatre(service, stage, COUNT_RENDERS);
    await waitOutOpening(page);
    const position = `document.querySelector('[data-testid=theatre-player] video').currentTime`;
    const before = await page.evaluate<number>(position);
    await page.waitForTimeout(QUIET_SECONDS * 1000);
    const renders = await page.evaluate<string[]>('renders');
    if ((await page.evaluate<number>(position)) === before) throw new Error('The stream stood still');
    const where = renders.length > 0 ? `  (${[...new Set(renders)].join(', ')})` : '';
    report(`renders in ${QUIET_SECONDS} s of a quiet stream: ${stage}`, `${renders.length}${where}`);
    await page.context().close();
  }
}

const serveLively = () => serveBuiltApp({ port: 0, folder, world: createCrowdedWorld({ isLively: true }) });

/** Serves the same flags and ads in a world where nobody chats and nothing happens unasked. */
async function serveQuiet(): Promise<Service> {
  const service = await serveBuiltApp({ port: 0, folder });
  service.control('set-flags', Object.assign({}, ...domains.map(({ flags }) => flags)));
  service.control('ads', { on: true });
  return service;
}

const FIGURES = [
  [tap, serveLively],
  [start, serveLively],
  [fling, serveLively],
  [flush, serveQuiet],
  [quiet, serveQuiet],
] as const;

const wanted = process.env.FIGURES?.split(',');
try {
  for (const [figure, serve] of FIGURES) {
    if (wanted && !wanted.includes(figure.name)) continue;
    const service = await serve();
    try {
      await figure(service);
    } finally {
      for (const context of browser.contexts()) await context.close();
      await service.close();
    }
  }
} finally {
  await browser.close();
  rmSync(folder, { recursive: true });
}
