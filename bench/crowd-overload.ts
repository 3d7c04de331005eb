/**
 * Viewers of a channel ask a service that can't keep up with them. Prints after how long all of them have their answers, and how
 * many requests that has taken. Service, network and clock are simulated; each phone runs the app's own GraphQL client.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { build, type Plugin } from 'vite';
import { createPhoneNetwork } from '../test/kit/phone-network';
import { temporaryFolder } from './built-app';

const PHONES = 100;
/** What each of them asks for when a stream begins, within these seconds. */
const QUERIES = ['a', 'b', 'c', 'd', 'e', 'f'];
const BEGIN_SECONDS = 5;
const STEP_MS = 20;
/** A service that has not recovered by then never will. */
const LONGEST_SECONDS = 1200;
const ANSWER_MS = 100;
/** Until three seconds after the last phone has begun. */
const LOST_SECONDS = BEGIN_SECONDS + 3;

interface Circumstances {
  /** How long the service takes to answer each request once. */
  needsSeconds: number;
  /** How many requests a phone runs at a time. The others wait for their turn. */
  atOnce?: number;
  /** For so long the network loses all requests. */
  isDeadSeconds?: number;
  /** Whether the service drops the requests that their phones have given up. */
  dropsAbandoned?: boolean;
  /** For so long the service refuses everything, with this header. */
  isDownSeconds?: number;
  retryAfter?(nowMs: number, beginMs: number): string;
}

/** The phone's script as a function of the globals that it uses. Each call gives a phone with modules of its own. */
async function loadPhone(
  globals: readonly string[],
): Promise<(...values: unknown[]) => typeof import('./crowd-phone')> {
  const outDir = temporaryFolder();
  const lib = {
    entry: 'bench/crowd-phone.ts',
    formats: ['iife' as const],
    name: 'phone',
    fileName: () => 'phone.js',
  };
  // The app's own build has several files.
  const oneFile: Plugin = {
    name: 'one-file',
    enforce: 'post',
    outputOptions: (options) => ({ ...options, codeSplitting: false }),
  };
  await build({ logLevel: 'error', plugins: [oneFile], build: { outDir, lib, copyPublicDir: false } });
  const script = readFileSync(join(outDir, 'phone.js'), 'utf8');
  return new Function(...globals, `${script}; return phone;`) as never;
}

const GLOBALS = ['setTimeout', 'clearTimeout', 'performance', 'Date', 'fetch'];
const createPhone = await loadPhone(GLOBALS);

interface Sent {
  names: string[];
  isAbandoned: boolean;
  respond(response: Response): void;
}

/** Lets all phones begin, and returns what became of it. */
async function overload({
  needsSeconds,
  dropsAbandoned,
  atOnce = Number.POSITIVE_INFINITY,
  isDeadSeconds = 0,
  isDownSeconds = 0,
  retryAfter,
}: Circumstances) {
  const beginMs = Date.now();
  let nowMs = beginMs;
  const timers = new Map<number, { run: (() => void) | null }[]>();
  const addTimer = (run: () => void, ms = 0) => {
    const step = Math.floor((nowMs + Math.max(ms, 0)) / STEP_MS) + 1;
    const timer = { run: run as (() => void) | null };
    timers.set(step, [...(timers.get(step) ?? []), timer]);
    return timer;
  };
  const clearTimer = (timer?: { run: (() => void) | null }) => {
    if (timer) timer.run = null;
  };
  class SimulatedDate extends Date {
    static override now = () => nowMs;
  }

  const queue: Sent[] = [];
  const perSecond: number[] = [];
  const secondsSinceBegin = () => (nowMs - beginMs) / 1000;
  const send: typeof fetch = (_uri, { body, signal } = {}) => {
    const second = Math.floor(secondsSinceBegin());
    perSecond[second] = (perSecond[second] ?? 0) + 1;
    return new Promise((resolve, reject) => {
      const operations = JSON.parse(String(body)) as { operationName: string }[];
      const sent: Sent = {
        names: operations.map(({ operationName }) => operationName),
        isAbandoned: false,
        respond: resolve,
      };
      signal?.addEventListener('abort', () => {
        sent.isAbandoned = true;
        reject(new Error('aborted'));
      });
      if (second < isDeadSeconds) return;
      if (second >= isDownSeconds) return void queue.push(sent);
      const headers: Record<string, string> = { Date: new Date(nowMs).toUTCString() };
      if (retryAfter) headers['Retry-After'] = retryAfter(nowMs, beginMs);
      addTimer(() => resolve(new Response('{}', { status: 503, headers })), ANSWER_MS);
    });
  };

  let missing = PHONES * QUERIES.length;
  for (let phone = 0; phone < PHONES; phone++) {
    const network = createPhoneNetwork(send, atOnce);
    const { showQueries } = createPhone(addTimer, clearTimer, { now: () => nowMs }, SimulatedDate, network);
    addTimer(() => showQueries(QUERIES, () => missing--), Math.random() * BEGIN_SECONDS * 1000);
  }
  const answersAStep = (PHONES * QUERIES.length * STEP_MS) / 1000 / needsSeconds;
  let capacity = 0;
  while (missing > 0 && secondsSinceBegin() < LONGEST_SECONDS) {
    nowMs += STEP_MS;
    capacity = queue.length > 0 ? capacity + answersAStep : 0;
    while (capacity >= 1 && queue.length > 0) {
      const { names, isAbandoned, respond } = queue.shift() as Sent;
      if (isAbandoned && dropsAbandoned) continue;
      capacity--;
      respond(Response.json(names.map((name) => ({ data: { [name]: name } }))));
    }
    const step = Math.floor(nowMs / STEP_MS);
    const due = timers.get(step) ?? [];
    timers.delete(step);
    for (const { run } of due) run?.();
    // The phones' promises settle.
    await new Promise(setImmediate);
  }
  const counts = Array.from(perSecond, (count = 0) => count);
  return {
    isWell: missing === 0,
    seconds: secondsSinceBegin(),
    requests: counts.reduce((sum, count) => sum + count, 0) / PHONES / QUERIES.length,
    busiestAfterwards: Math.max(0, ...counts.slice(isDownSeconds)) / PHONES,
  };
}

const say = (name: string, figures: string) => console.log(`  ${name}: ${figures}`);

async function sayWhenWell(name: string, circumstances: Circumstances): Promise<void> {
  const { isWell, seconds, requests } = await overload(circumstances);
  const outcome = isWell ? `well again after ${Math.round(seconds)} s` : 'never well again';
  say(name, `${outcome}, ${requests.toFixed(1)} × the requests`);
}

for (const atOnce of [Number.POSITIVE_INFINITY, 5]) {
  console.log(`  Phones that run ${atOnce === 5 ? 'five' : 'all'} requests at a time:`);
  for (const needsSeconds of [30, 60, 100, 150]) {
    for (const dropsAbandoned of [false, true]) {
      const drops = dropsAbandoned ? ', and drops what is abandoned' : '';
      await sayWhenWell(`a service that needs ${needsSeconds} s for all${drops}`, {
        needsSeconds,
        dropsAbandoned,
        atOnce,
      });
    }
  }
  await sayWhenWell(`a network that loses all requests for ${LOST_SECONDS} s`, {
    needsSeconds: 1,
    isDeadSeconds: LOST_SECONDS,
    atOnce,
  });
}

/** As the longest time that the service names. */
const DOWN = { needsSeconds: 1, isDownSeconds: 60 };
const HEADERS: Record<string, Circumstances['retryAfter']> = {
  'no header': undefined,
  '"Retry-After: 60"': () => '60',
  'the same as a date': (_nowMs, beginMs) => new Date(beginMs + 120_000).toUTCString(),
};
for (const [name, retryAfter] of Object.entries(HEADERS)) {
  const { busiestAfterwards } = await overload({ ...DOWN, retryAfter });
  say(
    `after 60 s of refusals with ${name}`,
    `${busiestAfterwards.toFixed(2)} requests a phone in the busiest second`,
  );
}
