import { beforeEach, expect, it, vi } from 'vitest';
import { createStripScroll } from './strip-scroll';

beforeEach(() => vi.useFakeTimers());

function setUp() {
  const strip = {
    slugs: ['a', 'b', 'c'],
    focusedSlug: 'a',
    scrollTo: vi.fn(),
    onPreview: vi.fn(),
    onSelect: vi.fn(),
  };
  return { strip, scroll: createStripScroll(() => strip) };
}

it.each([
  [50.5, []],
  [53, [[50, true]]],
])('createStripScroll selects the clip nearest to %d once the finger lifts', (offset, scrolls) => {
  const { strip, scroll } = setUp();
  scroll.onTouchStart();
  scroll.onScroll(offset);
  vi.runAllTimers();
  expect(strip.onSelect).not.toHaveBeenCalled();
  scroll.onTouchEnd();
  vi.runAllTimers();
  expect(strip.onPreview.mock.calls).toEqual([['b'], [null]]);
  expect(strip.onSelect.mock.calls).toEqual([['b']]);
  expect(strip.scrollTo.mock.calls).toEqual(scrolls);
});

it("createStripScroll: the strip's own scroll previews and selects nothing", () => {
  const { strip, scroll } = setUp();
  scroll.follow(2);
  for (const offset of [40, 100]) {
    scroll.onScroll(offset);
    vi.runAllTimers();
  }
  expect(strip.onPreview).not.toHaveBeenCalled();
  expect(strip.onSelect).not.toHaveBeenCalled();
});

it('createStripScroll: an offset that a resize clamps selects nothing, whichever event comes first', () => {
  const { strip, scroll } = setUp();
  scroll.onScroll(50);
  scroll.realign(2);
  scroll.onScroll(60);
  vi.runAllTimers();
  expect(strip.scrollTo.mock.calls).toEqual([[100, false]]);
  expect(strip.onSelect).not.toHaveBeenCalled();
});
