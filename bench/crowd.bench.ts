/**
 * Requests of a channel's viewers, all of whom learn of something in the same moment. A page in a browser shows what each of
 * them sends; the crowd itself is simulated, so nothing is sent or waited for.
 */
import { execFileSync } from 'node:child_process';
import { createAdReports } from '#app/ads/in-stream/tracking';
import { pickDepartureTime, runAtJoinTime } from '#app/community/highlights/raid/model';
import {
  afterHold,
  type Clock,
  clock,
  createFactRead,
  createReconnectBackoff,
  createRepeat,
  type FactRead,
  holdRequestsAbout,
  joinAudience,
  obeyRetryAfter,
  patientSpreadMs,
  runAtSharedMoment,
  SOON_MS,
} from '#app/platform';
import { LIVE_SPREAD_MS, TolvarClient } from '#app/pubsub/client';
import { GIFT_SPREAD_MS } from '#app/pubsub/topics';
import type { CrowdRequests, RequestTimes } from './crowd-requests';
import { report } from './harness';

/** Each simulated phone stands for so many others. */
const VIEWERS = 1_000_000;
const PHONES = 20_000;
const GIFTS = 50_000;
const ANSWER_MS = 100;
/** The service's own spread for a raid. */
const RAID = { transitionJitterSeconds: 5 };
/** A page sends at once what the viewer waits for. Later requests come at a random moment of their own. */
const AT_ONCE_MS = 5000;
/** How far the phones are behind each other in a stream. */
const DELAY_MS = 3000;

const runScript = (name: string, stdio: 'pipe' | 'inherit') =>
  execFileSync(process.execPath, ['--import', 'tsx', `bench/${name}.ts`], {
    encoding: 'utf8',
    stdio: ['ignore', stdio, 'inherit'],
  });
const requests: CrowdRequests = JSON.parse(runScript('crowd-requests', 'pipe'));
joinAudience(VIEWERS);

let nowMs = 0;
const timers = new Set<{ atMs: number; run(): void }>();
const addTimer = (run: () => void, ms: number) => {
  const timer = { atMs: nowMs + ms, run };
  timers.add(timer);
  return timer;
};
const simulatedClock: Clock = {
  ...clock(),
  now: () => nowMs,
  monotonic: () => nowMs,
  setTimeout: addTimer,
  clearTimeout: (timer) => void timers.delete(timer as never),
};
clock.install(simulatedClock);

/** Runs a phone's timers until none is left before `untilMs`. */
async function runUntil(untilMs: number): Promise<void> {
  for (;;) {
    // Promises of a response pass through several callbacks.
    for (let step = 0; step < 12; step++) await null;
    let next: { atMs: number; run(): void } | undefined;
    for (const timer of timers) if (!next || timer.atMs < next.atMs) next = timer;
    if (!next || next.atMs > untilMs) break;
    timers.delete(next);
    nowMs = Math.max(nowMs, next.atMs);
    next.run();
  }
  nowMs = untilMs;
}

/** A push service that welcomes everybody at once. */
function createSocket(): WebSocket {
  const say = (frame: object) => addTimer(() => socket.onmessage({ data: JSON.stringify(frame) }), ANSWER_MS);
  const socket = {
    onopen() {},
    onmessage(_event: { data: string }) {},
    onclose() {},
    close() {},
    send(text: string) {
      const { op, topics } = JSON.parse(text);
      if (op === 'auth') say({ op: 'welcome', sessionId: '', isSignedIn: true });
      else if (op === 'listen') say({ op: 'subscribed', topics });
      else say({ op: 'pong' });
    },
  };
  addTimer(() => socket.onopen(), ANSWER_MS);
  sockets.push(socket);
  return socket as never;
}
const sockets: { onclose(): void }[] = [];

interface Phone {
  /** Sends requests at the times at which the page did. */
  send(times: RequestTimes): void;
  /** A read that takes so many requests. */
  read(requests: number): FactRead;
}

interface Circumstances {
  /** For how long the service refuses all requests, and with which header. */
  seconds?: number;
  retryAfter?: string;
  /** How many it happens to. */
  viewers?: number;
}

/** Lets something happen to each phone, and reports their requests by the second. */
async function crowd(
  name: string,
  happen: (phone: Phone) => Promise<() => void> | void,
  { seconds = 0, retryAfter, viewers = VIEWERS }: Circumstances = {},
) {
  const sent: number[] = [];
  for (let phone = 0; phone < PHONES; phone++) {
    // Far from the last phone, whose moments and pauses are over.
    nowMs += 3_600_000;
    const startMs = nowMs;
    const count = (requests: number, atMs = nowMs) => {
      const second = Math.floor((atMs - startMs) / 1000);
      sent[second] = (sent[second] ?? 0) + requests;
      return second;
    };
    const request = async (requests: number) => {
      const isDown = count(requests) < seconds;
      await new Promise<void>((resolve) => void addTimer(resolve, ANSWER_MS));
      if (!isDown) return {};
      obeyRetryAfter(new Headers(retryAfter ? { 'Retry-After': retryAfter } : {}));
      throw new Error('503');
    };
    const send = (times: RequestTimes) => {
      for (const ms of times) count(1, nowMs + ms);
    };
    const read = (requests: number) => createFactRead(() => () => request(requests));
    const end = await happen({ send, read });
    await runUntil(startMs + (seconds + 120) * 1000);
    end?.();
    timers.clear();
  }
  const counts = Array.from(sent, (count = 0) => (count * viewers) / PHONES);
  const recovery =
    seconds > 0 ? `, ${Math.max(...counts.slice(seconds)).toLocaleString('en')} once it is well` : '';
  report(
    name,
    `${Math.max(0, ...counts).toLocaleString('en')} requests in the busiest second${recovery}; the last after ${counts.length} s`,
  );
}

/** Closes a connection that has lasted. The facts are read once their topics are live again. */
async function restartPush({ read }: Phone): Promise<() => void> {
  const client = new TolvarClient({
    clientId: 'bench',
    delegatorClientId: 'bench',
    kavel: { track() {} },
    logger: { error() {}, debug() {}, updateSessionId() {} },
    authToken$: { subscribe: () => ({ unsubscribe() {} }) },
    createSocket,
  });
  const facts = read(requests.pushRestart.length);
  let wasLost = false;
  client.getTopic('polls.1').status$?.subscribe((status) => {
    if (status === 'lost') wasLost = true;
    if (status === 'subscribed' && wasLost) facts.startSoon();
  });
  // Each phone's time begins with the restart.
  const startMs = nowMs;
  nowMs -= 60_000;
  await runUntil(startMs);
  sockets.splice(0).at(-1)?.onclose();
  return () => client.close();
}

/** Sends what picture and chat need, and the rest when the phone no longer holds it back. */
function sendInTwoParts(send: Phone['send'], times: RequestTimes): void {
  send(times.filter((ms) => ms < AT_ONCE_MS));
  const later = times.filter((ms) => ms >= AT_ONCE_MS);
  afterHold(() => send(later.map((ms) => ms - (later[0] ?? 0))));
}

await crowd('push restarts', restartPush);
await crowd('  and GraphQL is down for 130 s', restartPush, { seconds: 130 });
await crowd('  and says "Retry-After: 30"', restartPush, { seconds: 130, retryAfter: '30' });
await crowd('the sockets of push', ({ send }) => {
  addTimer(() => send([0]), createReconnectBackoff({ baseMs: 5000, capMs: 60_000, now: () => nowMs }).next());
});
await crowd('the sockets of chat', ({ send }) => {
  addTimer(() => send([0]), createReconnectBackoff({ baseMs: 3000, capMs: 30_000, now: () => nowMs }).next());
});
await crowd('the category changes', ({ read }) => {
  read(requests.categoryChange.length).startSoon(patientSpreadMs(3000));
});
await crowd(
  `${GIFTS.toLocaleString('en')} subscriptions are given`,
  ({ read }) => {
    read(requests.gift.length).startSoon(GIFT_SPREAD_MS);
  },
  { viewers: GIFTS },
);
await crowd('an ad break', ({ send }) => {
  let isSent = false;
  // The reports of one moment share a request.
  const reports = createAdReports(() => {
    if (!isSent) send([0]);
    isSent = true;
    addTimer(() => {
      isSent = false;
    }, 0);
  });
  const delayMs = Math.random() * DELAY_MS;
  for (let quarter = 0; quarter <= 8; quarter++)
    addTimer(() => reports.add(quarter), delayMs + quarter * 3000);
});
await crowd('the video is missing', ({ read }) => {
  read(1).startSoon(3000);
  const stop = createRepeat()(() => void read(1).start());
  // Then it plays again.
  addTimer(stop, 20_000);
});
await crowd('the stream ends', ({ send }) => send(requests.streamEnd));
await crowd('a stream begins', ({ send }) => {
  runAtSharedMoment(0, LIVE_SPREAD_MS, () => {
    holdRequestsAbout([], SOON_MS);
    sendInTwoParts(send, requests.streamBegin);
  });
});
await crowd('a raid is announced', ({ send }) => {
  runAtJoinTime(() => send(requests.raidAnnouncement));
});
await crowd('a raid arrives', ({ send }) => {
  addTimer(() => {
    holdRequestsAbout([]);
    sendInTwoParts(send, requests.raidArrival);
  }, pickDepartureTime(RAID) - nowMs);
});

runScript('crowd-overload', 'inherit');
