import { performance } from 'node:perf_hooks';
import { clock } from '#app/platform';
import { TolvarClient } from '#app/pubsub/client';
import { castOf, examples } from '../service/push/examples';
import { createWorld } from '../service/world';
import { compare, report } from './harness';

const PAYLOADS = 10_000;
const SUBSCRIBERS = 50;

// Every kind of message in turn, each as the text of one socket frame.
const cast = castOf(createWorld());
const messages = Object.values(examples).map((example) => example(cast));
const topics = [...new Map(messages.map(([{ topic, parser }]) => [topic as string, parser]))];
const frames = Array.from({ length: PAYLOADS }, (_, at) => {
  const [{ topic }, payload] = messages[at % messages.length] as (typeof messages)[number];
  return JSON.stringify({ op: 'message', topic, payload });
});

// The client handles what has arrived in a task of its own. Here it does so at once, message by message.
const { setTimeout } = clock();
clock.install({
  ...clock(),
  setTimeout: (run, ms) => (ms === 0 ? run() : setTimeout(run, ms)),
});

const socket = { send() {}, close() {}, onmessage(_event: { data: string }) {} };
const client = new TolvarClient({
  clientId: 'bench',
  delegatorClientId: 'bench',
  kavel: { track() {} },
  logger: { error() {}, debug() {}, updateSessionId() {} },
  authToken$: { subscribe: () => ({ unsubscribe() {} }) },
  createSocket: () => socket as never,
});
let delivered = 0;
// All 50 subscribe to everything, more than any real screen does.
for (const [topic, parser] of topics) {
  for (let subscriber = 0; subscriber < SUBSCRIBERS; subscriber++) {
    client.getTopic(topic).messages$.subscribe((payload) => {
      if (parser(payload) !== null) delivered++;
    });
  }
}
await Promise.resolve();

let longestMs = 0;
function deliver(): void {
  for (const data of frames) {
    const start = performance.now();
    socket.onmessage({ data });
    longestMs = Math.max(longestMs, performance.now() - start);
  }
}

function justParse(): void {
  for (const data of frames) {
    for (let subscriber = 0; subscriber < SUBSCRIBERS; subscriber++) {
      if (JSON.parse(data).payload) delivered++;
    }
  }
}

await compare({
  name: '10,000 payloads to 50 subscribers, against JSON.parse',
  ours: deliver,
  baseline: justParse,
  rounds: 5,
});
if (delivered === 0) throw new Error('Nothing was delivered');
report('  the longest task', `${longestMs.toFixed(1)} ms`);
client.close();
