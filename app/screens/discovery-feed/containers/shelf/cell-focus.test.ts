import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { useShelfCellFocus, useShelfCellImpressions } from './cell-focus';

it('useShelfCellFocus moves through whole cells; useShelfCellImpressions reports each as it comes into view', () => {
  vi.useFakeTimers();
  const entered: number[] = [];
  const { result, rerender } = renderHook(
    (active: boolean) => {
      const focus = useShelfCellFocus({ active, itemCount: 5, cardWidth: 175 });
      useShelfCellImpressions({ ...focus, onCellEntered: (index) => entered.push(index) > 0 });
      return focus;
    },
    { initialProps: true },
  );
  const focusAfter = (change: () => unknown) => {
    act(() => void change());
    return result.current.focusedIndex;
  };
  const wait = (ms: number) => () => vi.advanceTimersByTime(ms);
  const scroll = (x: number) => () => result.current.onScrollSettle({ x });
  const layOut = () => result.current.onViewportLayout({ nativeEvent: { layout: { width: 390 } } });

  expect([layOut, wait(5000), scroll(4), wait(5000), wait(4000)].map(focusAfter)).toEqual([0, 1, 1, 0, 0]);
  expect([scroll(183), wait(4999), wait(1)].map(focusAfter)).toEqual([1, 1, 2]);
  expect([() => rerender(false), () => rerender(true)].map(focusAfter)).toEqual([-1, 1]);
  expect(entered).toEqual([0, 1, 2, 1, 2]);
});
