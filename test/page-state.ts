import type { Holder } from './module-state';

/** Globals by which a library knows what it has already done. */
const LIBRARY_MARK = /^(__vitest|__module|_+(react|reanimated|mapper|frameCallback|sensor))/i;

const propertiesOf = (object: object): Holder => ({
  read: () =>
    Object.getOwnPropertyNames(object).flatMap((name) =>
      LIBRARY_MARK.test(name) ? [] : [name, Reflect.get(object, name)],
    ),
  write(content) {
    for (const name of Object.getOwnPropertyNames(object)) {
      if (!content.has(name) && !LIBRARY_MARK.test(name)) Reflect.deleteProperty(object, name);
    }
    for (const [name, value] of content) {
      if (!Object.is(Reflect.get(object, String(name)), value)) Reflect.set(object, String(name), value);
    }
  },
});

const attributesOf = (element: Element): Holder => ({
  read: () => [...element.attributes].flatMap(({ name, value }) => [name, value]),
  write(content) {
    for (const name of element.getAttributeNames()) if (!content.has(name)) element.removeAttribute(name);
    for (const [name, value] of content) element.setAttribute(String(name), String(value));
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

const itemsOf = (storage: Storage): Holder => ({
  read: () => Object.entries(storage).flat(),
  write(content) {
    storage.clear();
    for (const [key, item] of content) storage.setItem(String(key), String(item));
  },
});

/** The parts of the page that a test can change, and the global variables. */
export function pageHolders(): Holder[] {
  if (typeof document === 'undefined') return [propertiesOf(globalThis)];
  const { documentElement: html, head, body } = document;
  return [
    ...[globalThis, document, html, body].map(propertiesOf),
    ...[html, body].map(attributesOf),
    ...[head, body].map(childrenOf),
    ...[localStorage, sessionStorage].map(itemsOf),
  ];
}

/** Undoes what a file's code and ours have begun and not ended: timers and listeners. */
const undo: (() => void)[] = [];

/** Whether a library calls the function that asks this. One that has started a timer may wait for it forever. */
function isCalledByLibrary(asking: object): boolean {
  const { prepareStackTrace, stackTraceLimit } = Error;
  Error.stackTraceLimit = 1;
  Error.prepareStackTrace = (_error, [caller]) => caller?.getFileName() ?? '';
  const trace = { stack: '' };
  Error.captureStackTrace(trace, asking as never);
  const file = trace.stack;
  Object.assign(Error, { prepareStackTrace, stackTraceLimit });
  return file.includes('/node_modules/');
}

type Start = (...args: unknown[]) => unknown;

/** Makes a method note how to stop what it starts, unless a library or a module that loads calls it. */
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

export function endPage(): void {
  for (const stop of undo.splice(0)) stop();
  if (typeof document === 'undefined') return;
  // Ends animations that are still running. The next file gets its own.
  window.requestAnimationFrame = () => 0;
  jsdom.cookieJar.removeAllCookiesSync();
  history.replaceState(null, '', '/');
}

declare global {
  var jsdom: { cookieJar: { removeAllCookiesSync(): void } };
}
