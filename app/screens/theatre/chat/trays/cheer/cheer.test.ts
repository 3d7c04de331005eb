import { act, renderHook } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { CheerOption } from '#app/commerce/cheermotes';
import { badgeRowKind } from './badge-row';
import { balanceSlotKind } from './balance-slot';
import { representativeOf } from './palette-rules';
import { useVisibleTiles } from './visible-tiles';

const layout = (y: number, height: number) => ({ nativeEvent: { layout: { y, height } } }) as never;
const scroll = (y: number) => ({ nativeEvent: { contentOffset: { y } } }) as never;

test('useVisibleTiles re-renders when a tile comes into view, and not while scrolling within a row', () => {
  const useCounted = vi.fn(useVisibleTiles);
  const { result } = renderHook(() => useCounted());
  const { bodyProps, gridProps, registerTile } = result.current;
  act(() => {
    gridProps.onLayout(layout(100, 250));
    registerTile('last', layout(200, 50));
  });
  expect(result.current.isTileVisible('last')).toBe(true);
  act(() => bodyProps.onLayout(layout(0, 300)));
  expect(result.current.isTileVisible('last')).toBe(false);
  act(() => bodyProps.onScroll(scroll(1)));
  expect(result.current.isTileVisible('last')).toBe(true);

  useCounted.mockClear();
  for (let y = 2; y < 50; y++) act(() => bodyProps.onScroll(scroll(y)));
  expect(useCounted).not.toHaveBeenCalled();
});

test.each([
  [[50, 150], 50],
  [[1, 1000], 1],
  [[1, 100, 1000], 100],
])('representativeOf %j is %i', (amounts, expected) => {
  expect(representativeOf(amounts.map((amount) => ({ amount }) as CheerOption)).amount).toBe(expected);
});

test.each([
  [null, 'unknown', 'unknown'],
  [null, 'ready', 'hidden'],
  [0, 'ready', 'amount'],
  [250, 'failed', 'failed'],
] as const)('balanceSlotKind(%s, %s) is %s', (balance, state, kind) => {
  expect(balanceSlotKind(balance, state)).toBe(kind);
});

test.each([
  [{}, 'zeroTarget'],
  [{ current: {} }, 'attained'],
  [{ next: {}, nextZibs: 0 }, 'zeroTarget'],
  [{ next: {}, nextZibs: 1000 }, 'firstBadge'],
  [{ current: {}, next: {}, nextZibs: 1000 }, 'progress'],
])('badgeRowKind of %j is %s', (badge, kind) => {
  expect(badgeRowKind(badge as never, false)).toBe(kind);
});
