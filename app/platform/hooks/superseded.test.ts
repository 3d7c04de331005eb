import { renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { useIsSuperseded } from './superseded';

const hold = (key: string) => renderHook(() => useIsSuperseded(key));

it('useIsSuperseded is true for a holder until the later one with its key unmounts', () => {
  const [first, second, unrelated] = [hold('chat'), hold('chat'), hold('checkout')];
  expect([first, second, unrelated].map(({ result }) => result.current)).toEqual([true, false, false]);
  second.unmount();
  expect(first.result.current).toBe(false);
});
