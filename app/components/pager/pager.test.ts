import { expect, it } from 'vitest';
import { createPagerScroll } from './tab-pager';

function setUp() {
  const pager = { activePage: 1, pageCount: 3 };
  const settled: number[] = [];
  const visible: string[] = [];
  const swiped: number[] = [];
  const scroll = createPagerScroll(() => ({
    ...pager,
    onPageSettled: (page) => {
      pager.activePage = page;
      settled.push(page);
    },
    onVisiblePagesChange: (first, last) => void visible.push(`${first}-${last}`),
    onSwipe: (page) => void swiped.push(page),
  }));
  return { scroll, settled, visible, swiped };
}

it('createPagerScroll selects a page only when settled on it, and reports each visible range once', () => {
  const { scroll, settled, visible } = setUp();
  for (const x of [400, 500, 799.4, 799.6]) scroll.onScroll(x, 400);
  expect([settled, visible]).toEqual([[2], ['1-1', '1-2']]);
  scroll.onScroll(0, 0);
  expect(settled).toHaveLength(1);
});

it('createPagerScroll skips the pages passed on the way to a tapped tab, unless the viewer drags', () => {
  const { scroll, settled, swiped } = setUp();
  scroll.onScroll(800, 400);
  expect([settled, swiped]).toEqual([[2], [2]]);
  expect(scroll.moveTo(0, 0)).toBe(true);
  scroll.onScroll(400, 400);
  expect([settled, swiped]).toEqual([[2], [2]]);
  scroll.endMove();
  for (const x of [500, 400]) scroll.onScroll(x, 400);
  expect([settled, swiped]).toEqual([
    [2, 1],
    [2, 1, 1],
  ]);
});

it('createPagerScroll returns to a tab that the pager was told to leave, but has not left yet', () => {
  const { scroll } = setUp();
  expect([scroll.moveTo(2, 800), scroll.moveTo(0, 0)]).toEqual([true, true]);
});

it('createPagerScroll lets a viewer swipe on before the page that they have reached renders as the active one', () => {
  const { scroll, settled } = setUp();
  for (const x of [0, 130]) scroll.onScroll(x, 400);
  expect([settled, scroll.moveTo(0, 0)]).toEqual([[0], false]);
  scroll.onScroll(400, 400);
  expect(settled).toEqual([0, 1]);
});

it('createPagerScroll returns to the active page after a rotation that has moved a mirrored pager', () => {
  const { scroll } = setUp();
  for (const x of [400, 510]) scroll.onScroll(x, 400);
  expect(scroll.moveTo(1, 400)).toBe(true);
});
