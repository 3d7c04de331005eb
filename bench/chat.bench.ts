/*
 * Measures the chat store in four blocks that run one after another. The first and third feed it
 * from a scripted server and run its flushes by hand, so they time the store without a network or
 * a timer. The second connects a store to a local service over a real WebSocket and watches it in
 * real time for lost lines, flush rate and heap. The last feeds broken frames through the fuzzer.
 * The three blocks that create a store disconnect it at their end.
 */
import { performance } from 'node:perf_hooks';
import { WebSocket } from 'ws';
import { createChatStore, parseLine } from '#app/chat';
import { createScriptedServer, fuzzChat, messageOf } from '#app/chat/testing';
import { endpoints, endpointsAt } from '#app/platform';
import { startService } from '../service';
import { compare, heapInUse, report } from './harness';

/** For the long runs by hand: CHAT_FRAMES=10000000 CHAT_SECONDS=600 npm run bench chat */
const FUZZ_FRAMES = Number(process.env.CHAT_FRAMES ?? 300_000);
const SECONDS = Number(process.env.CHAT_SECONDS ?? 60);

const tags =
  ';badges=subscriber/12,vip/1;color=#1E90FF;emotes=25:6-11;flags=;first-msg=0;vmx-sent-ts=1767000000000';

function openStore() {
  const server = createScriptedServer();
  let flush = () => {};
  const store = createChatStore('orla', {
    socketFactory: server.factory,
    // The store hands over its flush instead of having it scheduled; the latest one is kept, and
    // nothing runs until the benchmark calls it.
    scheduleFlush: (run) => {
      flush = run;
    },
  });
  store.getState().reconnect();
  server.welcome('dadadivad1');
  flush();
  // The wrapper reads the variable at each call. Returning the variable itself would pin the
  // function that was current at this moment.
  return { server, store, flush: () => flush() };
}

// 1. From the socket to the state, without React.
{
  const LINES = 100_000;
  /** The lines that arrive between two flushes at 100 lines a second, one socket message each. */
  const A_FLUSH = 20;
  const frames = Array.from({ length: LINES }, (_, at) => {
    // Every fifth line replies to the one three before it: m5 answers m2. The very first names
    // m-3, an id that no line has.
    const reply = at % 5 === 0 ? `;reply-parent-msg-id=m${at - 3}` : '';
    return `${messageOf(`user${at % 300}`, `m${at}`, 'hello Grinny, how are you?', tags + reply)}\r\n`;
  });
  const { server, store, flush } = openStore();
  const receive = server.sockets[0]?.onmessage;
  const receiveAll = () =>
    frames.forEach((data, at) => {
      receive?.({ data });
      if (at % A_FLUSH === 0) flush();
    });
  await compare({
    name: '100,000 lines into the store, against parse, dedupe, evict',
    ours: receiveAll,
    baseline() {
      const seen = new Set<string>();
      const ids: string[] = [];
      for (const data of frames) {
        for (const raw of data.split('\r\n')) {
          const id = parseLine(raw)?.tags.get('id');
          // Lines without an id and ids still in the window are skipped.
          if (!id || seen.has(id)) continue;
          seen.add(id);
          ids.push(id);
          // Keeps a window of 150 ids: when m150 is added, m0 leaves both the list and the set, so
          // neither grows with the number of lines.
          if (ids.length > 150) seen.delete(ids.shift() ?? '');
        }
      }
    },
    rounds: 5,
  });
  const start = performance.now();
  receiveAll();
  // Milliseconds to a rate: 100,000 lines in 500 ms make 200,000 a second.
  const perSecond = Math.round((LINES / (performance.now() - start)) * 1000);
  report('lines a second into the store', perSecond.toLocaleString('en'));
  // After this many lines the list must be exactly full; any other length stops the run.
  if (store.getState().lines.length !== 150) throw new Error('Lines went missing');
  store.getState().disconnect();
}

// 2. A busy channel with a chat delay, from the stand-in over loopback.
{
  const service = await startService();
  endpoints.install(endpointsAt(service.origin));
  const store = createChatStore('orla', {
    initialChatDelayMs: 5000,
    socketFactory: (url) => new WebSocket(url) as never,
  });
  const seen = new Set<string>();
  const flushes: number[] = [];
  let before = store.getState().lines;
  store.subscribe(({ lines }) => {
    // Other state changes notify too, so a flush counts only if the array of lines is a new one.
    if (lines === before) return;
    before = lines;
    flushes.push(performance.now());
    // Looks at the newest 60 entries instead of the whole list. Overlap between flushes does no
    // harm, because the set keeps each id once.
    for (const { line } of lines.slice(-60)) if (line.id) seen.add(line.id);
  });
  store.getState().reconnect();
  // A flood that began before the store had joined would show up as lost lines.
  while (service.control('chat-readers', { channel: 'orla' }) !== 1)
    await new Promise((done) => setTimeout(done, 20));
  service.control('chat-flood', { channel: 'orla', rate: 100, seconds: SECONDS });
  await new Promise((done) => setTimeout(done, 10_000));
  const heapAfterTen = heapInUse();
  // With 60 seconds this wait ends 61 s after the flood began, so the second heap reading comes
  // just after its end.
  await new Promise((done) => setTimeout(done, SECONDS * 1000 - 9_000));
  const heapAtEnd = heapInUse();
  // The chat delay holds lines back for 5 s; this lets the last of them come out before the losses
  // are counted.
  await new Promise((done) => setTimeout(done, 5_500));
  // The busiest second can be taken to begin at a flush, so one window per flush is enough.
  // Flushes at 0, 400, 900 and 1100 ms give 3.
  const most = Math.max(
    ...flushes.map((at) => flushes.filter((other) => other >= at && other < at + 1000).length),
  );
  report(`${SECONDS} s at 100 lines a second: lines lost`, String(SECONDS * 100 - seen.size));
  report('most flushes in one second', String(most));
  report('heap after 10 s and at the end', `${heapAfterTen.toFixed(1)} MB, ${heapAtEnd.toFixed(1)} MB`);
  store.getState().disconnect();
  await service.close();
}

// 3. A raid arrives.
{
  const { server, store, flush } = openStore();
  const burst = Array.from({ length: 1000 }, (_, at) =>
    messageOf(`user${at}`, `b${at}`, 'hello Grinny', tags),
  );
  let changes = 0;
  store.subscribe(() => changes++);
  const start = performance.now();
  // Receiving and flushing are timed apart, since the report wants the longer of the two and not
  // their sum.
  server.say(...burst);
  const received = performance.now();
  flush();
  const done = performance.now();
  const { lines } = store.getState();
  // Right means that the list holds 150 lines, ends with the last one sent, and that subscribers
  // heard of the whole burst once.
  const isRight = lines.length === 150 && lines.at(-1)?.key === 'b999' && changes === 1;
  const longest = Math.max(received - start, done - received).toFixed(1);
  report('a burst of 1,000 lines: one flush, the newest stay', `${isRight}; longest task ${longest} ms`);
  store.getState().disconnect();
}

// 4. Junk.
{
  const before = process.memoryUsage().heapUsed;
  const start = performance.now();
  // Returning at all is the check: an exception here would end the script before the report.
  const { largestList } = fuzzChat(FUZZ_FRAMES, 7);
  const seconds = (performance.now() - start) / 1000;
  const grown = ((process.memoryUsage().heapUsed - before) / 1e6).toFixed(0);
  report(
    `${FUZZ_FRAMES.toLocaleString('en')} broken frames`,
    `none threw in ${seconds.toFixed(1)} s; longest list ${largestList}, heap ${grown} MB more`,
  );
}
