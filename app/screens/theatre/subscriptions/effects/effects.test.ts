/*
 * Checks when a loop starts and stops as the app changes state, and how a rise path is eased and
 * clamped.
 */
import { expect, it } from 'vitest';
import { createManualLifecycle, lifecycle } from '#app/platform';
import { runLoopWhileForegrounded } from './foreground-loop';
import { sampleRise } from './rise';

// `inactive` alone neither stops nor starts the loop. The last `stop` in each row comes from
// disposing.
it.each([
  ['active', ['inactive', 'active'], 'start stop'],
  ['active', ['background', 'inactive', 'active'], 'start stop start stop'],
  ['background', ['inactive'], 'stop'],
  ['background', ['active'], 'start stop'],
] as const)(
  'runLoopWhileForegrounded: from %s through %j and disposed, calls "%s"',
  (first, states, expected) => {
    const app = createManualLifecycle(first);
    lifecycle.install(app);
    const calls: string[] = [];
    const dispose = runLoopWhileForegrounded(
      () => calls.push('start'),
      () => calls.push('stop'),
    );
    for (const state of states) app.moveTo(state);
    dispose();
    // A return from the background would start a loop that is still subscribed, and add to the
    // calls.
    app.moveTo('background');
    app.moveTo('active');
    expect(calls.join(' ')).toBe(expected);
  },
);

// At 0.125 a quarter of the segment has passed; smoothstep makes that 0.15625, and 100 - 15.625 =
// 84.375.
it.each([
  [-1, 100],
  [0.125, 84.375],
  [0.25, 50],
  [0.9, 0],
])('sampleRise: at progress %d the offset is %d', (progress, offsetY) => {
  const path = [
    { t: 0, offsetY: 100, rotation: 0, opacity: 1 },
    { t: 0.5, offsetY: 0, rotation: 0, opacity: 1 },
  ];
  expect(sampleRise(progress, path).offsetY).toBe(offsetY);
});
