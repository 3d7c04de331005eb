import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build } from 'vite';
import { signInLines } from '../app/chat/wire/protocol';
import { issuePlaybackToken } from '../service/media/token';
import { launchBrowser, openPage } from '../test/browser/browser';
import { serveBuiltApp } from '../tools/serve';
import { median, report } from './harness';

const ROUNDS = 9;
const CHANNEL = 'orla';

interface Times {
  video: number;
  chat: number;
}

/** Times the first video frame and the first chat line after the next tap. Runs in the page. */
const WATCH = `() => {
  const find = (id) => document.querySelector('[data-testid="' + id + '"]');
  const until = (isThere) => new Promise((resolve) => {
    const look = () => (isThere() ? resolve(performance.now()) : requestAnimationFrame(look));
    look();
  });
  globalThis.times = new Promise((resolve) => {
    addEventListener('pointerup', () => {
      const start = performance.now();
      const video = () => find('theatre-player')?.querySelector('video');
      const picture = until(video)
        .then(() => new Promise((shown) => video().requestVideoFrameCallback(shown)))
        .then(() => until(() => !find('theatre-video-loading-spinner')));
      const line = until(() => find('chat-message-list-container')?.textContent);
      Promise.all([picture, line]).then(([video, chat]) => resolve({ video: video - start, chat: chat - start }));
    }, { once: true, capture: true });
  });
}`;

const GUEST_JOIN = [...signInLines(null, 1), `JOIN #${CHANNEL}`];

/** The same room over a bare socket. Runs in the page. */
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

const folder = mkdtempSync(join(tmpdir(), 'bench-theatre-'));
await build({
  logLevel: 'error',
  build: { outDir: folder, rolldownOptions: { input: ['index.html', 'bench/player/index.html'] } },
});
const service = await serveBuiltApp({ port: 0, folder });
const browser = await launchBrowser();
try {
  const app = await openPage(browser);
  await app.goto(`${service.origin}/?surface=VexoraRN`);
  const bare = await openPage(browser);
  await bare.goto(`${service.origin}/bench/player/index.html`);
  await bare.waitForFunction('globalThis.measures');
  const token = JSON.stringify(issuePlaybackToken({ kind: 'live', id: CHANNEL }));

  const theatre: Times[] = [];
  const alone: Times[] = [];
  for (let round = -2; round < ROUNDS; round++) {
    await bare.bringToFront();
    const player = await bare.evaluate<number>(`measures.player('${CHANNEL}', ${token})`);
    const chat = await bare.evaluate<number>(`(${CHAT_ALONE})(${JSON.stringify(GUEST_JOIN)})`);

    await app.bringToFront();
    const card = app.getByTestId(`feed-stream-${CHANNEL}`);
    await card.waitFor();
    // Wait out the feed's work on return, which isn't the theatre's.
    await app.waitForTimeout(1000);
    await app.evaluate(`(${WATCH})()`);
    await card.click({ position: { x: 190, y: 100 } });
    const times = await app.evaluate<Times>('times');
    await app.goBack();
    // The first rounds only warm up the JIT.
    if (round < 0) continue;
    theatre.push(times);
    alone.push({ video: player, chat });
  }

  for (const [of, label, baseline] of [
    ['video', 'tap on a card to the first picture', 'the player'],
    ['chat', 'tap on a card to the first line of chat', 'a socket'],
  ] as const) {
    const medianOf = (times: Times[]) => median(times.map((time) => time[of])).toFixed(0);
    report(label, `${medianOf(theatre)} ms (${baseline} alone ${medianOf(alone)} ms)`);
  }
} finally {
  await browser.close();
  await service.close();
  rmSync(folder, { recursive: true });
}
