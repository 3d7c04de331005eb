import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { DOUBLE_TAP_MS } from './double-tap-shield';
import { useSteadyRows } from './use-steady-rows';

it.each([
  ['comes below', ['orla', 'sable', 'marlow'], 2],
  ['leaves the end', ['orla'], 1],
  ['leaves the middle', ['orla', 'juniper'], 1],
  ['comes first', ['marlow', 'orla', 'sable'], 0],
])('useSteadyRows: when a row %s, those above it stay steady', (_change, changed, steady) => {
  vi.useFakeTimers();
  const { result, rerender } = renderHook(useSteadyRows, { initialProps: ['orla', 'sable'] });
  expect(result.current).toBe(Infinity);
  rerender(changed);
  expect(result.current).toBe(steady);
  act(() => vi.advanceTimersByTime(DOUBLE_TAP_MS));
  expect(result.current).toBe(Infinity);
});

it('useSteadyRows: the first rows take taps at once', () => {
  const { result, rerender } = renderHook(useSteadyRows, { initialProps: [] as string[] });
  rerender(['orla', 'sable']);
  expect(result.current).toBe(Infinity);
});
