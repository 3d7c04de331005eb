/** Import this first: the globals that the portal pages' services read when they load. */
import './dom';

for (const name of ['location', 'navigator'] as const) {
  Object.defineProperty(globalThis, name, { configurable: true, value: window[name] });
}
