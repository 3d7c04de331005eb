/** Import this first: it provides a DOM in Node. */
import { createRequire } from 'node:module';

// Loaded as it is: it can't be bundled with a benchmark.
const { JSDOM } = createRequire(`${process.cwd()}/`)('jsdom') as {
  JSDOM: new (html: string, options: object) => { window: Window & typeof globalThis };
};
const { window } = new JSDOM('<!doctype html>', { pretendToBeVisual: true });

const noop = () => {};
const absent = {
  matchMedia: () => ({
    matches: false,
    addListener: noop,
    removeListener: noop,
    addEventListener: noop,
  }),
  ResizeObserver: class {
    observe = noop;
    unobserve = noop;
    disconnect = noop;
  },
};
Object.assign(window, absent);
Object.assign(globalThis, absent, {
  window,
  document: window.document,
  getComputedStyle: window.getComputedStyle,
  requestAnimationFrame: window.requestAnimationFrame,
  cancelAnimationFrame: window.cancelAnimationFrame,
});
for (const name of ['Node', 'Element', 'HTMLElement', 'HTMLIFrameElement', 'ShadowRoot', 'Event'] as const) {
  Object.assign(globalThis, { [name]: window[name] });
}
