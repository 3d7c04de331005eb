/*
 * Holds on to a setter from an earlier key and calls it after the key has changed, as a late
 * response would.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { useKeyedState } from './keyed-state';

it('useKeyedState: a setter writes only into the state of its own key', () => {
  const { result, rerender } = renderHook(([viewer, channel]) => useKeyedState([viewer, channel], 'none'), {
    initialProps: ['ada', 'orla'],
  });
  const [, setForOrla] = result.current;
  act(() => setForOrla('first'));
  // A new array with equal parts counts as the same key, so both the value and the setter stay.
  rerender(['ada', 'orla']);
  expect(result.current).toEqual(['first', setForOrla]);

  rerender(['ada', 'pax']);
  expect(result.current[0]).toBe('none');
  act(() => setForOrla('late'));
  expect(result.current[0]).toBe('none');
  act(() => result.current[1]((before) => `not ${before}`));
  expect(result.current[0]).toBe('not none');

  // One differing part is enough for a reset.
  rerender(['ben', 'pax']);
  expect(result.current[0]).toBe('none');
});
