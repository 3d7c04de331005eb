/*
 * Fires the bundler's preload error by hand, with location and fetch replaced, and counts the
 * reloads that follow.
 */
import { beforeAll, expect, it, vi } from 'vitest';
import { reloadForRefusedScripts } from './refused-scripts';

// The listener is added once and its set of failed addresses lasts through all cases, so each case
// needs script names of its own.
beforeAll(reloadForRefusedScripts);

const IMPORT_FAILED = 'Failed to fetch dynamically imported module: https://vexora.test/assets/';

it.each([
  { what: 'a script fails again that can be had by now', messages: ['a.js', 'a.js'], reloads: 1 },
  { what: 'a script fails for the first time', messages: ['b.js'], reloads: 0 },
  { what: 'two scripts fail', messages: ['c.js', 'd.js'], reloads: 0 },
  { what: 'the network is still away', messages: ['e.js', 'e.js'], answer: null, reloads: 0 },
  { what: 'the service still refuses', messages: ['f.js', 'f.js'], answer: { status: 502 }, reloads: 0 },
])('reloadForRefusedScripts: $what', async ({ messages, answer = { status: 200 }, reloads }) => {
  const reload = vi.fn();
  vi.stubGlobal('location', { reload });
  const request = vi.fn(async (_address: string) => {
    if (!answer) throw new TypeError('Failed to fetch');
    return new Response(null, answer);
  });
  vi.stubGlobal('fetch', request);
  for (const script of messages) {
    const payload = new TypeError(IMPORT_FAILED + script);
    dispatchEvent(Object.assign(new Event('vite:preloadError'), { payload }));
    // Lets the handler finish its request before the next failure or the check, as dispatchEvent
    // doesn't wait for it.
    await new Promise((resolve) => setTimeout(resolve));
  }
  expect(reload).toHaveBeenCalledTimes(reloads);
  // Cases without a repeated failure make no request, and this loop then checks nothing.
  for (const [address] of request.mock.calls)
    expect(address).toBe(`https://vexora.test/assets/${messages[0]}`);
});
