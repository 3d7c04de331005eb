/*
 * Builds the app together with a bare player page, serves both, and times how long a tap on a feed
 * card takes to show a picture and a chat line. Every visit opens a new app page for one first tap
 * and some later ones, then runs the baseline as often on a page that stays open throughout. The
 * ratios set later taps against the baseline and first taps against later ones.
 */
import type { Page } from 'playwright-core';
import { build } from 'vite';
import { signInLines } from '../app/chat/wire/protocol';
import { issuePlaybackToken } from '../service/media/token';
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { temporaryFolder } from './built-app';
import { reportRatio } from './harness';
import { type TapTimes, WATCH } from './watch-tap';

const VISITS = 5;
const LATER_TAPS = 3;
const CHANNEL = 'orla';

type Times = Pick<TapTimes, 'video' | 'chat'>;

/**
 * Sent as one message once the bare socket opens, so the baseline pays for a single send.
 */
const GUEST_JOIN = [...signInLines(null, 1), `JOIN #${CHANNEL}`];

/** Times joining the same chat over a bare socket. Runs in the page. */
const CHAT_ALONE = `(lines) => new Promise((resolve) => {
  const start = performance.now();
  const socket = new WebSocket(location.origin.replace('http', 'ws'));
  socket.onopen = () => socket.send(lines.join('\\r\\n') + '\\r\\n');
  socket.onmessage = ({ data }) => {
    if (!data.includes('ROOMSTATE')) return;
    resolve(performance.now() - start);
    socket.close();
  };
})`;

const folder = temporaryFolder();
await build({
  logLevel: 'error',
  build: { outDir: folder, rolldownOptions: { input: ['index.html', 'bench/player/index.html'] } },
});
/**
 * Port 0 lets the system pick a free port, so addresses are built from `service.origin`.
 */
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();

async function tap(app: Page): Promise<Times> {
  const card = app.getByTestId(`feed-stream-${CHANNEL}`);
  await card.waitFor();
  // Wait out the feed's own work, which isn't the theatre's.
  await app.waitForTimeout(1500);
  // Has to run before the click: the watcher starts its clock at the next `pointerup` and listens
  // only once.
  await app.evaluate(`(${WATCH})()`);
  await card.click({ position: { x: 190, y: 100 } });
  // `times` is a promise in the page, and `evaluate` waits for it. The tap therefore ends only
  // when picture, moving frame and chat line have all shown.
  const times = await app.evaluate<Times>('times');
  // Back to the feed, where the next call looks for the card again.
  await app.goBack();
  return times;
}

try {
  const bare = await openPage(browser);
  await bare.goto(`${service.origin}/bench/player/index.html`);
  await bare.waitForFunction('globalThis.measures');
  const token = JSON.stringify(issuePlaybackToken({ kind: 'live', id: CHANNEL }));
  // The two parts run one after the other, so the player and the socket don't compete here as they
  // may in the app.
  const playAlone = async (): Promise<Times> => ({
    video: await bare.evaluate<number>(`measures.player('${CHANNEL}', ${token})`),
    chat: await bare.evaluate<number>(`(${CHAT_ALONE})(${JSON.stringify(GUEST_JOIN)})`),
  });
  // Warms up the baseline's JIT.
  await playAlone();

  const first: Times[] = [];
  const later: Times[] = [];
  const alone: Times[] = [];
  for (let visit = 0; visit < VISITS; visit++) {
    const app = await openPage(browser);
    await app.goto(`${service.origin}/?surface=VexoraRN`);
    first.push(await tap(app));
    // Five visits give 5 first taps, 15 later ones and 15 baseline runs.
    for (let count = 0; count < LATER_TAPS; count++) later.push(await tap(app));
    await app.context().close();
    for (let count = 0; count < LATER_TAPS; count++) alone.push(await playAlone());
  }

  const video = (times: Times[]) => times.map((time) => time.video);
  const chat = (times: Times[]) => times.map((time) => time.chat);
  reportRatio('tap to the first picture, against the player alone', video(later), video(alone));
  reportRatio('the first tap of a visit, against the later ones', video(first), video(later));
  reportRatio('tap to the first chat line, against a bare socket', chat(later), chat(alone));
} finally {
  await browser.close();
  await service.close();
}
