/**
 * The steps of `npm run bench phone`, in the phone's engine. Arguments: platform, bytecode, then the steps to take beside
 * the start, "interrupts" to let touches interrupt renders, "emotes" for a viewer who has a thousand, and "profile=FOLDER"
 * to write a profile of each step.
 */
import { boot } from '../../test/phone/boot';
import { appTime, exitAfter, host, runAs, sleep } from '../../test/phone/hermes/twins/host';
import { startService } from '../../test/phone/hermes/twins/service';
import { scroll, tap } from '../../test/phone/input';
import { ROOT_TAG } from '../../test/phone/views/screen';
import type { NativeView, ShadowNode } from '../../test/phone/views/tree';

const [platform, , ...settings] = host.arguments as ['android' | 'ios', string, ...string[]];
const profiles = settings.find((one) => one.startsWith('profile='))?.slice('profile='.length);

const LINES_A_SECOND = 50;
const CHAT_SECONDS = 10;
/** How long such a chat takes to fill the transcript. */
const FILL_SECONDS = 4;
const SINGLE_LINES = 20;
/** A busy chat while the viewer only listens. */
const UNSEEN_LINES_A_SECOND = 500;
const UNSEEN_SECONDS = 20;
const FLICKS = 15;
const FLICK_POINTS = 800;
const PATIENCE_MS = 60_000;

/** A loop whose processor time tells how fast this machine is at the moment. */
function runReferenceLoop(): number {
  const from = host.cpu();
  const cells: { value: number }[] = [];
  for (let at = 0, sum = 0; at < 1_000_000; at++) {
    sum = (sum * 31 + at) % 65_521;
    if (at % 50 === 0) cells.push({ value: sum });
  }
  return host.cpu() - from;
}
/** Counted as the app's, it would be the longest task of the step that follows. */
const timeReferenceLoops = () => runAs('native', () => [runReferenceLoop(), runReferenceLoop()]);

const mean = (values: readonly number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;

/** Memory in MB, the time of a reference loop in ms, all else in reference loops. */
const results: Record<string, number> = {};
const allLoops: number[] = [];

/**
 * Notes figures in reference loops that run right before and after the step: a machine's speed changes by a third within
 * seconds.
 */
async function inLoops(step: () => Promise<Record<string, number>>): Promise<void> {
  const before = timeReferenceLoops();
  const times = await step();
  const loops = [...before, ...timeReferenceLoops()];
  allLoops.push(...loops);
  for (const [name, ms] of Object.entries(times)) results[name] = ms / mean(loops);
}

/** How long the app's own code works during a step. */
async function timeApp(name: string, step: () => Promise<unknown>): Promise<number> {
  const before = appTime();
  if (profiles) host.profile(3000);
  try {
    await step();
  } finally {
    if (profiles) host.endProfile(`${profiles}/${name}.json`);
  }
  return appTime() - before;
}

/** Waits until the app has nothing to do. */
async function rest(): Promise<void> {
  for (let before = Number.NEGATIVE_INFINITY; appTime() - before > 12; ) {
    before = appTime();
    await sleep(1500);
  }
}

async function main(): Promise<void> {
  const phone = boot('', { platform, token: 'me-token' });
  const service = await startService();

  /** Whether something on the screen has this test id or text. It makes no garbage that the app would have to collect. */
  function shows(query: string, node: ShadowNode | undefined = phone.screen.root.node): boolean {
    if (!node) return false;
    const { testID, text } = node.props;
    if (testID === query || (typeof text === 'string' && text.includes(query))) return true;
    for (let at = 0; at < node.children.length; at++) if (shows(query, node.children[at])) return true;
    return false;
  }
  async function waitFor(query: string): Promise<void> {
    const end = host.now() + PATIENCE_MS;
    while (!runAs('native', () => shows(query))) {
      if (host.now() > end) throw new Error(`The phone doesn't show "${query}"`);
      await sleep(10);
    }
  }
  function find(query: string): NativeView {
    const view = [...phone.screen.root.subtree()].find(({ props }) => props.testID === query);
    if (!view) throw new Error(`"${query}" is gone`);
    return view;
  }
  const flood = (seconds: number, rate = LINES_A_SECOND) =>
    service.control('chat-flood', { channel: 'orla', rate, seconds });
  const liveMegabytes = () => (host.heap(true).hermes_allocatedBytes ?? 0) / 1e6;

  await inLoops(async () => ({
    'first-card': await timeApp('first-card', async () => {
      phone.setForeground(true);
      phone.device.loop.run(() =>
        Reflect.get(globalThis, 'RN$AppRegistry').runApplication('VexoraRN', {
          rootTag: ROOT_TAG,
          initialProps: {},
          fabric: true,
        }),
      );
      await waitFor('feed-stream-orla');
    }),
  }));
  await rest();

  if (settings.includes('fling')) {
    const list = find('feed-stream-orla').closest(({ name }) => name.includes('ScrollView'));
    if (!list) throw new Error('The feed is no list');
    await inLoops(async () => {
      host.takeTasks();
      for (let flick = 0; flick < FLICKS; flick++) await scroll(phone.screen, list, FLICK_POINTS);
      return { fling: Math.max(...host.takeTasks()) };
    });
  }
  if (settings.includes('emotes')) service.control('emote-collection', { viewer: 'me', count: 1000 });
  if (settings.includes('tap')) {
    const card = find('feed-stream-orla');
    await inLoops(async () => {
      const untilChat = await timeApp('tap', async () => {
        void tap(phone.screen, card);
        await waitFor('classic-stage');
        // The theatre is allowed one longer task for itself.
        host.takeTasks();
        await waitFor('Welcome to orla');
      });
      const untilRest = await timeApp('after-tap', rest);
      return { tap: untilChat, all: untilChat + untilRest, longest: Math.max(...host.takeTasks()) };
    });
    results.memory = liveMegabytes();
  }
  if (settings.includes('background')) {
    phone.setForeground(false, true);
    flood(UNSEEN_SECONDS, UNSEEN_LINES_A_SECOND);
    await sleep(UNSEEN_SECONDS * 1000 + 1000);
    phone.setForeground(true);
    await rest();
    results['memory after 10,000 lines in the background'] = liveMegabytes();
  }
  if (settings.includes('chat')) {
    flood(FILL_SECONDS);
    await sleep(FILL_SECONDS * 1000 + 500);
    await inLoops(async () => {
      const time = await timeApp('chat', async () => {
        flood(CHAT_SECONDS);
        await sleep(CHAT_SECONDS * 1000);
      });
      return { chat: time / CHAT_SECONDS };
    });
  }
  if (settings.includes('single')) {
    await sleep(1500);
    const lineEvery = 300;
    await inLoops(async () => {
      const quiet = await timeApp('quiet', () => sleep(SINGLE_LINES * lineEvery));
      const single = await timeApp('single', async () => {
        for (let line = 0; line < SINGLE_LINES; line++) {
          service.control('chat-say', { channel: 'orla', login: 'mira', text: `line ${line} Grinny` });
          await sleep(lineEvery);
        }
      });
      return { single: (single - quiet) / SINGLE_LINES };
    });
  }
  for (const fault of phone.device.faults.take()) host.print(`Fault: ${fault}`);
  host.print(`RESULT ${JSON.stringify({ ...results, loop: mean(allLoops) })}`);
}

exitAfter(main());
