/*
 * Stress-tests the chat store with damaged server frames and measures how large its lists grow.
 * Valid frames from `SEEDS` are mutated twice and handed to the newest scripted socket, as if the
 * server had sent them. The store's flush is captured instead of scheduled, so the loop decides
 * when it runs: once per 50 frames. A seeded generator makes each choice, which lets a caller
 * repeat a run.
 */
import { createRandom } from '../../../service/world/random';
import { createChatStore } from '../store';
import { message, notice } from './frames';
import { createScriptedServer } from './scripted-socket';

const SEEDS = [
  message('hello 😀 Grinny', ';emotes=25:8-13;flags=0-4:P.9;first-msg=1;client-nonce=abc'),
  message('\u0001ACTION waves\u0001', ';reply-parent-msg-id=n1;reply-parent-user-id=501'),
  message('cheer100', ';zibs=100;custom-reward-id=rw1;gifs=0-3:g:https%3A%2F%2Fg'),
  notice('resub', ';msg-param-cumulative-months=3;msg-param-was-gifted=1', 'again'),
  notice('onetapstreakexpired', ';msg-param-largest-contributor-count=99999999;msg-param-contributor-1=a'),
  notice('emotelevelingchestshare', ';msg-param-emote-id-0=25;msg-param-emote-id-1=26'),
  notice('announcement', ';msg-param-color=BLUE', 'soon'),
  '@msg-id=slow_on :chat.local NOTICE #orla :Slow',
  '@emote-only=0;followers-only=-1;r9k=0;slow=30;subs-only=0 :chat.local ROOMSTATE #orla',
  ':chat.local CLEARCHAT #orla',
  '@ban-duration=600;vmx-sent-ts=1 :chat.local CLEARCHAT #orla :mira',
  '@login=mira;target-msg-id=n1 CLEARMSG #orla :hello',
  '@badges=moderator/1;client-nonce=abc;id=s1 :chat.local USERSTATE #orla',
  ':me!me@x JOIN #orla',
  ':me!me@x PART #orla',
  ':chat.local 001 me :Welcome',
  ':chat.local 372 me :-',
  'PING :chat.local',
  'PONG x :1',
];
/**
 * Delimiters of the frame syntax, plus values that are awkward as keys or numbers: `__proto__`
 * names an object's prototype, and `1e999` parses to Infinity.
 */
const SPECIAL = [
  '@',
  ':',
  ';',
  '=',
  ' ',
  '\\',
  '\r\n',
  '\u0001',
  '/',
  '-',
  ',',
  '.',
  '#',
  '!',
  '\0',
  '😀',
  '__proto__',
  '-1',
  '1e999',
];

/** Feeds a chat store with frames that are cut, spliced and doubled at random, the same for the same seed. */
export function fuzzChat(count: number, seed = 1): { largestList: number; state: () => unknown } {
  const next = createRandom(seed);
  const random = (limit: number) => Math.floor(next() * limit);
  const pick = (items: readonly string[]) => items[random(items.length)] ?? '';
  const mutate = (frame: string): string => {
    const at = random(frame.length + 1);
    switch (random(6)) {
      case 0:
        return frame.slice(0, at);
      case 1:
        return frame.slice(at);
      case 2:
        return frame.slice(0, at) + pick(SPECIAL) + frame.slice(at);
      case 3:
        return frame.slice(0, at) + pick(SEEDS).slice(random(80));
      case 4:
        return frame.slice(0, at) + frame.slice(at + 1 + random(8));
      default:
        // Gives the frame one of 1000 ids, so that new and repeated ones both occur. A deletion's
        // `target-msg-id=n1` matches too; a frame without `id=n1` stays as it is.
        return frame.replace('id=n1', `id=${random(1000)}`);
    }
  };

  const server = createScriptedServer();
  let flush: (() => void) | null = null;
  const store = createChatStore('orla', {
    token: 'secret',
    login: 'me',
    socketFactory: server.factory,
    scheduleFlush: (run) => {
      flush = run;
    },
  });
  const state = () => store.getState();
  state().reconnect();
  server.welcome();
  let largestList = 0;
  for (let done = 0; done < count; done++) {
    const frame = mutate(mutate(pick(SEEDS)));
    server.sockets.at(-1)?.onmessage?.({ data: `${frame}\r\n` });
    // Passes at 0, 50, 100 and so on. The pause therefore flips about once in 2000 frames, not
    // once in 40.
    if (done % 50 > 0) continue;
    if (random(40) === 0) state().setPaused(!state().paused);
    if (random(100) === 0) state().setIsModerator(random(2) === 0);
    // The cast is needed because TypeScript doesn't see the callback's assignment and takes
    // `flush` for null. Clearing it before the call keeps a flush that is scheduled during the
    // run.
    const run = flush as (() => void) | null;
    flush = null;
    run?.();
    server.sent().length = 0;
    const { lines, deletedIds, bridgeLines } = state();
    // Ids of deleted messages count a tenth, so 1500 of them weigh as much as 150 lines.
    largestList = Math.max(largestList, lines.length, bridgeLines.length, deletedIds.size / 10);
  }
  state().disconnect();
  return { largestList, state };
}
