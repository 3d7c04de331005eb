import { vi } from 'vitest';
import type { Holder } from './module-state';

/** Globals in which libraries, the test runner and `module-state.ts` keep what must last as long as the modules. */
const LASTING_GLOBAL = /^(__vitest|__module|_+(react|reanimated|mapper|frameCallback|sensor))/i;

const propertiesOf = (object: object): Holder => ({
  read: () =>
    Object.getOwnPropertyNames(object).flatMap((name) =>
      LASTING_GLOBAL.test(name) ? [] : [name, Reflect.get(object, name)],
    ),
  write(content) {
    for (const name of Object.getOwnPropertyNames(object)) {
      if (!content.has(name) && !LASTING_GLOBAL.test(name)) Reflect.deleteProperty(object, name);
    }
    for (const [name, value] of content) {
      if (!Object.is(Reflect.get(object, String(name)), value)) Reflect.set(object, String(name), value);
    }
  },
});

const childrenOf = (element: Element): Holder => ({
  read: () => [...element.childNodes].flatMap((node) => [node, true]),
  write(content) {
    // Those that stay aren't moved: a style sheet would lose the rules that scripts added.
    for (const node of [...element.childNodes]) if (!content.has(node)) node.remove();
    for (const node of content.keys() as Iterable<Node>) if (!element.contains(node)) element.append(node);
  },
});

/** The global variables, and what loading a module can change in the page. `endPage` resets the rest. */
export function pageHolders(): Holder[] {
  if (typeof document === 'undefined') return [propertiesOf(globalThis)];
  const { documentElement, head, body } = document;
  return [...[globalThis, document, documentElement, body].map(propertiesOf), childrenOf(head)];
}

/** Functions that each stop a timer or remove a listener that a test or our own code has started. */
const undo: (() => void)[] = [];

/** Whether a library has called the given function. Its timers must go on, since it may wait for one forever. */
function isCalledByLibrary(called: object): boolean {
  const { prepareStackTrace, stackTraceLimit } = Error;
  Error.stackTraceLimit = 1;
  Error.prepareStackTrace = (_error, [caller]) => caller?.getFileName() ?? '';
  const trace = { stack: '' };
  Error.captureStackTrace(trace, called as never);
  const file = trace.stack;
  Object.assign(Error, { prepareStackTrace, stackTraceLimit });
  return file.includes('/node_modules/');
}

type Start = (...args: unknown[]) => unknown;

/** Replaces a method by one that notes how to stop what it starts, unless a library or a loading module calls it. */
export function track(
  target: object,
  name: string,
  stop: (args: unknown[], started: unknown) => unknown,
): void {
  const start: Start = Reflect.get(target, name);
  function tracked(this: unknown, ...args: unknown[]) {
    const started = start.apply(target, args);
    if (!globalThis.__moduleState?.isLoading && !isCalledByLibrary(tracked))
      undo.push(() => stop(args, started));
    return started;
  }
  // The method may have properties: Node's `promisify(setTimeout)` needs one.
  Reflect.set(target, name, Object.assign(tracked, start));
}

export function trackPage(): void {
  track(globalThis, 'setTimeout', (_args, timer) => clearTimeout(timer as number));
  track(globalThis, 'setInterval', (_args, timer) => clearInterval(timer as number));
  if (typeof document === 'undefined') return;
  for (const target of [globalThis, document, document.documentElement, document.body]) {
    const { removeEventListener } = target;
    track(target, 'addEventListener', (args) => removeEventListener.apply(target, args as never));
  }
}

/** Stops what a test file has started, and empties the page. */
export function endPage(): void {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
  for (const stop of undo.splice(0)) stop();
  if (typeof document === 'undefined') return;
  // Ends animations, which ask for each next frame. `setup.ts` defines it again for the next file.
  window.requestAnimationFrame = () => 0;
  document.body.replaceChildren();
  for (const element of [document.documentElement, document.body])
    for (const name of element.getAttributeNames()) element.removeAttribute(name);
  localStorage.clear();
  sessionStorage.clear();
  jsdom.cookieJar.removeAllCookiesSync();
  history.replaceState(null, '', '/');
}

declare global {
  var jsdom: { cookieJar: { removeAllCookiesSync(): void } };
}
