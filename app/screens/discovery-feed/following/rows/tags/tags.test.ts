import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { countFittingTags } from './fit';
import { useFollowingRowTagSets } from './tag-sets';

it.each([
  ['a line 0.4 too narrow for two', [50, 50, 50], 103.6, 2],
  ['a line 0.6 too narrow for two', [50, 50, 50], 103.4, 1],
  ['a first tag wider than the line', [300, 10], 100, 1],
  ['room for all', [50, 50], 200, 2],
  ['an unmeasured tag that might fit', [50, undefined], 200, null],
  ['an unmeasured tag past the end', [50, 90, undefined], 100, 1],
  ['an unmeasured line', [50], 0, null],
])('countFittingTags with %s', (_, widths, lineWidth, count) =>
  expect(countFittingTags(widths, lineWidth)).toBe(count),
);

it("useFollowingRowTagSets keeps only the stream's own tags, and offers each as one action", () => {
  const known = ['Cozy', 'Cozy', 'Art'];
  const { result } = renderHook(() => useFollowingRowTagSets(known));
  act(() => {
    result.current.onTagsShown(['#commerce', 'Cozy', 'Cozy']);
    result.current.onVisibleTagsChange(['#commerce', 'Cozy', 'Cozy', 'Art']);
  });
  expect(result.current).toMatchObject({
    analyticsTagNames: ['Cozy', 'Cozy'],
    tagActionNames: ['Cozy', 'Art'],
  });
});
