/**
 * Requests of a channel's viewers, all of whom learn of something in the same moment. A page in a browser shows what each of
 * them sends; the crowd itself is simulated, so nothing is sent or waited for.
 */
import { execFileSync } from 'node:child_process';
import { pickDepartureTime, runAtJoinTime } from '#app/community/highlights/raid/model';
import {
  type Clock,
  clock,
  createFactRead,
  type FactRead,
  obeyRetryAfter,
  runAtSharedMoment,
} from '#app/platform';
import { LIVE_SPREAD_MS, TolvarClient } from '#app/pubsub/client';
import type { CrowdRequests, RequestTimes } from './crowd-requests';
import { report } from './harness';

const PHONES = 100_000;
const ANSWER_MS = 100;
/** The service's own spread for a raid. */
const RAID = { transitionJitterSeconds: 5 };
/** A page sends at once what the viewer waits for. Later requests come at a random moment of their own. */
const AT_ONCE_MS = 5000;

const printed = execFileSync(process.execPath, ['--import', 'tsx', 'bench/crowd-requests.ts'], {
  encoding: 'utf8',
});
const { pushRestart, streamBegin, raidAnnouncement, raidArrival }: CrowdRequests = JSON.parse(printed);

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
  /** A read of the facts that a theatre shows, which takes so many requests. */
  readFacts(requests: number): FactRead;
}

interface Outage {
  seconds: number;
  retryAfter?: string;
}

/** Lets something happen to each phone, and reports their requests by the second. */
async function crowd(
  name: string,
  happen: (phone: Phone) => Promise<() => void> | void,
  { seconds, retryAfter }: Outage = { seconds: 0 },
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
    const readFacts = (requests: number) => createFactRead(() => () => request(requests));
    const end = await happen({ send, readFacts });
    await runUntil(startMs + (seconds + 120) * 1000);
    end?.();
    timers.clear();
  }
  const counts = Array.from(sent, (count = 0) => count);
  const recovery =
    seconds > 0 ? `, ${Math.max(...counts.slice(seconds)).toLocaleString('en')} once it is well` : '';
  report(
    name,
    `${Math.max(...counts).toLocaleString('en')} requests in the busiest second${recovery}; the last after ${counts.length} s`,
  );
}

/** Closes a connection that has lasted. The facts are read once their topics are live again. */
async function restartPush({ readFacts }: Phone): Promise<() => void> {
  const client = new TolvarClient({
    clientId: 'bench',
    delegatorClientId: 'bench',
    kavel: { track() {} },
    logger: { error() {}, debug() {}, updateSessionId() {} },
    authToken$: { subscribe: () => ({ unsubscribe() {} }) },
    createSocket,
  });
  const facts = readFacts(pushRestart.length);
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

await crowd('push restarts', restartPush);
await crowd('  and GraphQL is down for 130 s', restartPush, { seconds: 130 });
await crowd('  and says "Retry-After: 30"', restartPush, { seconds: 130, retryAfter: '30' });
await crowd('a stream begins', ({ send, readFacts }) => {
  const atOnce = streamBegin.filter((ms) => ms < AT_ONCE_MS);
  readFacts(streamBegin.length - atOnce.length).startSoon();
  runAtSharedMoment(0, LIVE_SPREAD_MS, () => send(atOnce));
});
await crowd('a raid is announced', ({ send }) => {
  runAtJoinTime(() => send(raidAnnouncement));
});
await crowd('a raid arrives', ({ send }) => {
  addTimer(() => send(raidArrival), pickDepartureTime(RAID) - nowMs);
});
