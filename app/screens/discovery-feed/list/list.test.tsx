import { screen } from '@testing-library/react';
import { Platform } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { createTestPlatform, renderWithProviders } from '#test/kit';
import {
  ActiveCardProvider,
  createActiveCardStore,
  createPlayerMountSpeedGate,
  createRowsInView,
} from '../focus';
import { streamEdge } from '../testing/edges';
import {
  CHIPS_SETTLE_VETO_MS,
  createFreeScroll,
  createKeyExtractor,
  createPagedScroll,
  FeedRow,
  followRows,
  pagedSnapTargetOffset,
} from '.';
import { RESIZE_MS } from './constants';

beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }));
afterEach(() => void vi.restoreAllMocks());

const ROW = { row: 400, video: 200 };

function createTarget() {
  const chrome = {
    hold: vi.fn((): number | null => null),
    onScroll: vi.fn(),
    onPlaced: vi.fn(),
    onScrollEnd: vi.fn(),
  };
  return { chrome, isActive: () => true, scrollTo: vi.fn() };
}

/** Rows of 400 whose video takes the upper 200, in a list of 800. */
function setUp(rowCount: number, headerHeight = 0) {
  const target = createTarget();
  const size = { viewportHeight: 800, headerHeight, chromeBottom: 0 };
  const activeCard = createActiveCardStore();
  const seen: string[] = [];
  const onNearEnd = vi.fn();
  const scroll = createFreeScroll({
    activeCard,
    gate: createPlayerMountSpeedGate(activeCard),
    rowsInView: createRowsInView(),
    holdFocus: () => false,
    ...target,
    onViewableRows() {},
    onVisibleRows: (first, last) => void seen.push(`${first}-${last}`),
    onNearEnd,
  });
  scroll.connect();
  scroll.measure(Array(rowCount).fill(ROW), size, 'top');
  let offset = 0;
  return {
    ...target,
    size,
    scroll,
    seen,
    onNearEnd,
    state: activeCard.getState,
    /** Scrolls by a distance, in steps of one frame each. */
    move(distance: number, perFrame: number) {
      for (const end = offset + distance; offset < end; ) {
        offset = Math.min(end, offset + perFrame);
        vi.advanceTimersByTime(16);
        scroll.onScroll(offset, Date.now());
      }
    },
  };
}

it('createFreeScroll activates the card at the focus line, and reports the visible rows', () => {
  const { state, seen, move } = setUp(20);
  expect([state().activeIndex, seen]).toEqual([0, ['0-1']]);
  move(410, 10);
  expect([state().activeIndex, seen]).toEqual([2, ['0-1', '0-2', '1-2', '1-3']]);
});

it('createFreeScroll makes the first card active again at the top of the list', () => {
  const { scroll, state, move } = setUp(20);
  move(90, 10);
  expect(state().activeIndex).toBe(0);
  move(20, 10);
  expect(state().activeIndex).toBe(1);
  scroll.onScroll(0);
  expect(state().activeIndex).toBe(0);
});

it('createFreeScroll doesn’t report rows during a fling, until it slows', () => {
  const { state, seen, move } = setUp(100);
  move(8000, 100);
  expect([state().mountEligible, seen]).toEqual([false, ['0-1', '0-2']]);
  vi.advanceTimersByTime(CHIPS_SETTLE_VETO_MS);
  expect([state().mountEligible, seen.at(-1)]).toEqual([true, '20-21']);
});

it('createFreeScroll loads more well before the end', () => {
  const { onNearEnd, move } = setUp(20);
  move(4700, 100);
  expect(onNearEnd).not.toHaveBeenCalled();
  move(100, 100);
  expect(onNearEnd).toHaveBeenCalled();
});

it.each([
  [0, 1],
  [1, 1],
  [20, 0],
])('Both lists ask for the next page at once if they are short: with %i rows %i times', (rowCount, times) => {
  expect(setUp(rowCount).onNearEnd).toHaveBeenCalledTimes(times);
  const onNearEnd = vi.fn();
  const paged = { ...createTarget(), activeCard: createActiveCardStore(), snapTo() {}, onNearEnd };
  createPagedScroll(paged).measure(rowCount, 800);
  createPagedScroll({ ...paged, isActive: () => false }).measure(rowCount, 800);
  expect(onNearEnd).toHaveBeenCalledTimes(times);
});

it('createFreeScroll keeps the card that was jumped to while the list goes there', () => {
  const { scroll, state, move } = setUp(20);
  scroll.jumpTo(7);
  move(400, 400);
  expect(state().activeIndex).toBe(7);
  vi.advanceTimersByTime(CHIPS_SETTLE_VETO_MS);
  expect(state().activeIndex).toBe(2);
});

it('createFreeScroll keeps the card that was jumped to when a row comes above it before the list rests', () => {
  const { scroll, size, state } = setUp(20);
  scroll.jumpTo(7);
  scroll.measure(Array(21).fill(ROW), size, { from: 7, to: 8 });
  scroll.onScroll(3200);
  vi.advanceTimersByTime(CHIPS_SETTLE_VETO_MS);
  expect(state().activeIndex).toBe(7);
});

it.each([
  ['with the header, if both fit', 300, 200, 0],
  ['without a header that fills the screen', 700, 200, 700],
  ['with the header, if the list is at its top', 700, 0, undefined],
])('createFreeScroll jumps to the first card %s', (_, headerHeight, from, offset) => {
  const { scroll, scrollTo } = setUp(20, headerHeight);
  scroll.onScroll(from);
  scroll.jumpTo(0);
  expect(scrollTo.mock.lastCall?.[0]).toBe(offset);
});

it('createFreeScroll keeps the first card active until it has scrolled past a header', () => {
  const { state, move } = setUp(20, 300);
  move(390, 10);
  expect(state().activeIndex).toBe(0);
  move(20, 10);
  expect(state().activeIndex).toBe(1);
});

it('createFreeScroll keeps the active card in place when a row or a header comes above it', () => {
  const { scroll, size, move, scrollTo, chrome } = setUp(20);
  move(1000, 10);
  chrome.onScroll.mockClear();
  const rows = [{ row: 150, video: 0 }, ...Array(20).fill(ROW)];
  scroll.measure(rows, { ...size, headerHeight: 60 }, { from: 3, to: 4 });
  expect(scrollTo).toHaveBeenLastCalledWith(1210);
  // The chips must not take the correction for the viewer's scrolling.
  scroll.onScroll(1210);
  expect(chrome.onScroll).not.toHaveBeenCalled();
});

it.each([
  ['a header comes', { headerHeight: 60 }, { from: 0, to: 0 }, undefined],
  ['a row comes above the active one', {}, { from: 0, to: 1 }, 400],
])('createFreeScroll at the top of the list: %s', (_, change, anchor, offset) => {
  const { scroll, size, scrollTo } = setUp(20);
  scroll.measure(Array(21).fill(ROW), { ...size, ...change }, anchor);
  expect(scrollTo.mock.lastCall?.[0]).toBe(offset);
});

it('createFreeScroll keeps a pinned list in place, and ignores its scroll events', () => {
  const { scroll, state, scrollTo, chrome } = setUp(20);
  chrome.hold.mockReturnValue(0);
  scroll.onScroll(900);
  expect(scrollTo).toHaveBeenCalledWith(0);
  scroll.onScroll(0);
  expect([state().activeIndex, chrome.onScroll.mock.calls]).toEqual([0, []]);
});

it('createFreeScroll reports the end of a scroll only after its momentum', () => {
  const { scroll, move, chrome } = setUp(20);
  scroll.onScrollBeginDrag();
  move(50, 10);
  scroll.onScrollEndDrag();
  scroll.onMomentumScrollBegin();
  vi.advanceTimersByTime(1000);
  expect(chrome.onScrollEnd).not.toHaveBeenCalled();
  scroll.onMomentumScrollEnd();
  vi.advanceTimersByTime(CHIPS_SETTLE_VETO_MS);
  expect(chrome.onScrollEnd).toHaveBeenCalledOnce();
});

it.each([
  ['a row above goes', 'abcd', 'bcd', 2, -1, 1, { from: 2, to: 1 }],
  ['the active row and one above go', 'abcd', 'bd', 2, -1, 1, { from: 1, to: 0 }],
  ['the last row goes', 'abc', 'ab', 2, -1, 1, { from: 1, to: 1 }],
  ['a row comes above', 'abd', 'abcd', 2, -1, 3, { from: 2, to: 3 }],
  ['Undo brings a row back', 'abd', 'abcd', 2, 2, 2, { from: 2, to: 2 }],
  ['Undo brings back a channel with several rows', 'abe', 'abcde', 2, 2, 2, { from: 2, to: 2 }],
  ['Undo brings back a row below', 'abd', 'abcd', 1, 2, 1, { from: 1, to: 1 }],
  ['a page comes after an earlier Undo', 'abcd', 'abcde', 3, 2, 3, { from: 3, to: 3 }],
  ['all rows are new', 'abc', 'xyz', 2, -1, 0, 'top'],
])('followRows: %s', (_, before, after, active, restored, activeIndex, anchor) => {
  expect(followRows([...before], [...after], active, restored)).toEqual({ activeIndex, anchor });
});

it('createPagedScroll activates the nearest page, snaps to it, and follows it to a new height', () => {
  const [activeCard, target, snapTo] = [createActiveCardStore(), createTarget(), vi.fn()];
  const scroll = createPagedScroll({ ...target, activeCard, snapTo, onNearEnd() {} });
  scroll.measure(10, 100);
  scroll.onScroll(260);
  vi.advanceTimersByTime(CHIPS_SETTLE_VETO_MS);
  expect([activeCard.getState().activeIndex, snapTo.mock.calls]).toEqual([3, [[300]]]);
  scroll.measure(20, 100);
  expect(target.scrollTo).not.toHaveBeenCalled();
  scroll.measure(20, 50);
  expect(target.scrollTo).toHaveBeenCalledWith(150);
});

it.each([
  ['behind another tab', (height: number) => 3 * height, 0],
  ['short of its page', () => 250, RESIZE_MS],
])('createPagedScroll notices a scroll without a finger after a rotation that ended %s', (_, end, later) => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios');
  const [activeCard, isActive] = [createActiveCardStore(), vi.fn(() => true)];
  const scroll = createPagedScroll({ ...createTarget(), isActive, activeCard, snapTo() {}, onNearEnd() {} });
  scroll.measure(10, 50);
  scroll.onScroll(150);
  scroll.measure(10, 100);
  isActive.mockReturnValue(later > 0);
  scroll.onScroll(end(100));
  vi.advanceTimersByTime(later);
  isActive.mockReturnValue(true);
  expect(activeCard.getState().activeIndex).toBe(3);
  scroll.onScroll(0);
  expect(activeCard.getState().activeIndex).toBe(0);
});

it('createPagedScroll rests on the footer until more rows arrive, and then on a page', () => {
  const snapTo = vi.fn();
  const scroll = createPagedScroll({
    ...createTarget(),
    activeCard: createActiveCardStore(),
    snapTo,
    onNearEnd() {},
  });
  const rest = () => vi.advanceTimersByTime(CHIPS_SETTLE_VETO_MS);
  scroll.measure(10, 100);
  scroll.onScroll(920);
  rest();
  expect(snapTo).not.toHaveBeenCalled();
  scroll.measure(20, 100);
  rest();
  expect(snapTo.mock.calls).toEqual([[900]]);
});

it('createKeyExtractor gives each row a key of its own, also for an item that is listed twice', () => {
  const [one, two] = [streamEdge(1), streamEdge(2)];
  const rows = [one, two, one];
  const keyOf = createKeyExtractor(rows);
  expect(new Set(rows.map(keyOf)).size).toBe(3);
  expect(keyOf(one, 0)).toBe(one.id);
});

it('pagedSnapTargetOffset snaps a misaligned page', () => {
  expect([0, 240, 260, 100, 100.4].map((offset) => pagedSnapTargetOffset(offset, 100))).toEqual([
    null,
    200,
    300,
    null,
    null,
  ]);
});

it('FeedRow replaces a crashed card with a fallback of the same height', () => {
  const { platform, errors } = createTestPlatform();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // Outside the feed a card has none of its services.
  renderWithProviders(
    <ActiveCardProvider>
      <FeedRow feedTab={1} index={3} item={streamEdge(1)} itemHeight={370} freeScroll />
    </ActiveCardProvider>,
    { platform },
  );
  expect(screen.getByTestId('feed-row-fallback-3').style.height).toBe('370px');
  expect(screen.getByTestId('feed-row-fallback-3-card-retry')).toBeTruthy();
  expect(JSON.stringify(errors[0]?.report)).toContain('FeedContainer:FeedStream');
});
