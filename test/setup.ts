import { aroundAll, aroundEach, expect, vi } from 'vitest';
import { mocksModules } from './mocks-modules';
import { moduleState } from './module-state';

moduleState.beginFile(mocksModules(expect.getState().testPath ?? ''));
// Only now, since that may drop the modules of the last file.
const { cleanup, configure } = await import('@testing-library/react');
const { chance } = await import('../app/platform/ports/chance');
const { endpoints, endpointsAt } = await import('../app/platform/endpoints');

// Requests that phones spread over a time leave at its begin, unless the test mocks `Math.random`.
chance.install({ draw: () => (vi.isMockFunction(Math.random) ? Math.random() : 0) });
// What a test sends without a fake must not reach an app that runs on this machine. `fetch` refuses this port.
endpoints.install(endpointsAt('http://127.0.0.1:1'));

/** For every wait of a test. It ends as soon as its condition holds, so this only has to suffice for a busy machine. */
const LONGEST_WAIT_MS = 20_000;

declare global {
  var __waitFor: typeof vi.waitFor | undefined;
}

// By default, Vitest waits for a second. A global, since the files of a worker share `vi`, but not this module.
globalThis.__waitFor ??= vi.waitFor;
const { __waitFor: waitFor } = globalThis;
vi.waitFor = (callback, options) =>
  waitFor(callback, typeof options === 'number' ? options : { timeout: LONGEST_WAIT_MS, ...options });

// Not `afterEach` and `afterAll`: when a hook of the test file throws, those don't run.
aroundEach(async (runTest, { task }) => {
  moduleState.beforeTest();
  await runTest();
  let hasFailed = true;
  try {
    vi.useRealTimers();
    const { random } = Math;
    if (vi.isMockFunction(random)) random.mockRestore();
    cleanup();
    hasFailed = task.result?.state === 'fail';
  } finally {
    moduleState.afterTest(hasFailed);
  }
});

aroundAll(async (runTests) => {
  await runTests();
  // A module that is still loading may start timers once it has loaded. They must end with this file, too.
  await vi.dynamicImportSettled();
  moduleState.endFile();
}, 120_000);

// Node 20 lacks the set methods that the gesture library calls when a sheet starts to scroll. Browsers have them.
const setMethods = {
  union<T>(this: Set<T>, other: Set<T>) {
    return new Set([...this, ...other]);
  },
  intersection<T>(this: Set<T>, other: Set<T>) {
    return new Set([...this].filter((value) => other.has(value)));
  },
  difference<T>(this: Set<T>, other: Set<T>) {
    return new Set([...this].filter((value) => !other.has(value)));
  },
};
for (const [name, value] of Object.entries(setMethods))
  if (!(name in Set.prototype)) Object.defineProperty(Set.prototype, name, { configurable: true, value });

// The service's tests run in Node's own environment.
if (typeof window !== 'undefined') {
  configure({ asyncUtilTimeout: LONGEST_WAIT_MS });
  // The animation library sets the same when it loads.
  window.requestAnimationFrame = (callback) => setTimeout(() => callback(performance.now())) as never;
  window.cancelAnimationFrame = (frame) => clearTimeout(frame);
  // As in a browser. The test DOM has an `Error` of its own.
  Object.setPrototypeOf(DOMException.prototype, Error.prototype);

  // What a browser has and the test DOM lacks: media queries and layout. Every element measures as one phone screen.
  const size = { x: 0, y: 0, top: 0, left: 0, right: 390, bottom: 780, width: 390, height: 780, toJSON() {} };
  window.matchMedia = ((media: string) => ({
    media,
    matches: false,
    addEventListener() {},
    removeEventListener() {},
    addListener() {},
    removeListener() {},
  })) as never;
  window.ResizeObserver = class {
    constructor(private seen: ResizeObserverCallback) {}
    observe(target: Element) {
      const box = [{ inlineSize: 390, blockSize: 780 }];
      const entry = { target, contentRect: size, borderBoxSize: box, contentBoxSize: box };
      queueMicrotask(() => this.seen([entry as never], this));
    }
    unobserve() {}
    disconnect() {}
  };
  Element.prototype.getBoundingClientRect = () => size;
  for (const [name, value] of Object.entries({
    offsetWidth: 390,
    clientWidth: 390,
    offsetHeight: 780,
    clientHeight: 780,
  }))
    Object.defineProperty(HTMLElement.prototype, name, { configurable: true, get: () => value });
  // To tell the direction of a text with dir="auto", jsdom parses Unicode's tables each time. That was most of what a
  // query by role took.
  const section: object = document.createElement('section');
  const [implementation = ''] = Object.getOwnPropertySymbols(section);
  Object.defineProperty(Object.getPrototypeOf(Reflect.get(section, implementation)), 'dir', {
    get(this: Element) {
      return this.getAttributeNS(null, 'dir')?.replace('auto', 'ltr') ?? '';
    },
  });
  Element.prototype.setPointerCapture = () => {};
  Element.prototype.releasePointerCapture = () => {};
  Element.prototype.hasPointerCapture = () => true;
}
