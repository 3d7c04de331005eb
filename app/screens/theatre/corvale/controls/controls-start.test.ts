/*
 * Replays sequences of holds and reveal flags through the hook and compares the calls it makes, in
 * order.
 */
import { renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { useCorvaleControlsStart } from './controls-start';

// In the last case the release at index 1 reveals nothing, and the flag turning on at index 2 is
// no release; only index 4 shows the controls.
it.each([
  { holds: [false], reveals: [true], calls: '' },
  { holds: [true, false, true, false], reveals: [true, true, true, true], calls: 'hide show hide' },
  {
    holds: [true, false, false, true, false],
    reveals: [false, false, true, true, true],
    calls: 'hide hide show',
  },
])('useCorvaleControlsStart: holds $holds give "$calls"', ({ holds, reveals, calls }) => {
  const made: string[] = [];
  const controls = { show: () => made.push('show'), hide: () => made.push('hide') };
  const { rerender } = renderHook(
    (step) => useCorvaleControlsStart(holds[step] === true, controls, reveals[step] === true),
    {
      initialProps: 0,
    },
  );
  for (const step of holds.keys()) rerender(step);
  expect(made.join(' ')).toBe(calls);
});
