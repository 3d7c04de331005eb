import { renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { type HeldChipSet, useHeldSubfeeds } from './held-chips';
import { createScrollElementVisibility } from './visibility';

it.each([
  ['stays opaque for half its height', 40, [20], 1],
  ['follows the finger', 40, [20, 20], 0.5],
  ['returns when a scroll ends half way', 40, [40, 'end'], 1],
  ['stays hidden after the scroll', 40, [61, 'end', -30], 0],
  ['returns on a scroll up', 40, [61, -20, -11], 1],
  ['ignores small moves to and fro', 40, [15, -1, 15, -1, 15, -1, 15, -1, 15], 1],
  ['never hides before it has a height', 0, [500], 1],
] as const)('createScrollElementVisibility: the chips band %s', (_, height, steps, expected) => {
  let alpha = 1;
  const visibility = createScrollElementVisibility({
    getBaseHeight: () => height,
    onAlpha(value) {
      alpha = value;
    },
  });
  for (const step of steps) step === 'end' ? visibility.scrollingDidEnd() : visibility.didScroll(step);
  expect(alpha).toBe(expected);
});

it('useHeldSubfeeds keeps the chips through a reload, and takes a new order', () => {
  const setOf = (ids: string, loading = false): HeldChipSet => ({
    chips: [...ids].map((id) => ({ id, label: id })),
    activeId: ids[0] ?? null,
    loading,
  });
  const { result, rerender } = renderHook(useHeldSubfeeds, { initialProps: setOf('ab') });
  const { chips } = result.current;
  rerender(setOf('', true));
  expect(result.current).toEqual(setOf('ab', true));
  rerender(setOf('ab'));
  expect(result.current.chips).toBe(chips);
  rerender(setOf('ba'));
  expect(result.current).toEqual(setOf('ba'));
});
