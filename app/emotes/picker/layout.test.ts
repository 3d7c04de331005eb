/*
 * Checks the picker's pure arithmetic without rendering anything: columns and gaps, section
 * offsets, and the hiding of the chrome over a run of scroll offsets.
 */
import { expect, it } from 'vitest';
import type { EmoteSection } from '../model';
import { nextCollapseState } from './collapse-state';
import { gridGeometryOf, gridItemHeight, layOutGrid, sectionKeyAt } from './grid-layout';

// At 372 the padding leaves 356, and (356 + 8) / 52 is exactly 7 columns. One point less gives 6,
// whose gap grows to floor((355 - 264) / 5) = 18.
it.each([
  [372, 7, 8],
  [371, 6, 18],
  [390, 7, 11],
  [30, 1, 8],
])('gridGeometryOf(%i) has %i columns and a gap of %i', (width, numColumns, gap) => {
  expect(gridGeometryOf(width)).toEqual({ numColumns, gap });
});

it('layOutGrid starts each section where the items before it end', () => {
  const section = (id: string, length: number) =>
    ({ id, emotes: Array.from({ length }) }) as unknown as EmoteSection;
  // Eight emotes in 7 columns need two rows, so section b starts at 32 + 2 * 48 = 128.
  const layout = layOutGrid([section('a', 8), section('b', 7)], 7);
  expect(layout.items.map(({ key }) => key)).toEqual(['a', 'a/0', 'a/7', 'b', 'b/0']);
  const start = layout.items.slice(0, 3).reduce((sum, item) => sum + gridItemHeight(item), 0);
  expect([-20, start - 1, start].map((offset) => sectionKeyAt(layout, offset))).toEqual(['a', 'a', 'b']);
});

it.each([
  [0, [30, 25, 17], [true, true, false]],
  [0, [10, 24, -40], [false, false, false]],
  [100, [107, 108, 101, 100], [false, true, true, false]],
])('nextCollapseState from %i over %j hides: %j', (anchor, offsets, expected) => {
  // Each step feeds on the state before it, so the order of the offsets matters.
  let state = { hidden: false, anchor };
  const hidden = offsets.map((offset) => {
    state = nextCollapseState(state, offset);
    return state.hidden;
  });
  expect(hidden).toEqual(expected);
});
