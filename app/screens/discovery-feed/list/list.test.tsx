import { screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { createTestPlatform, renderWithProviders } from '#test/kit';
import { ActiveCardProvider, createActiveCardStore, createPlayerMountSpeedGate } from '../focus';
import { streamEdge } from '../testing/edges';
import {
  A11Y_JUMP_DISARM_MS,
  CHIPS_SETTLE_VETO_MS,
  createFreeScroll,
  createKeyExtractor,
  FeedRow,
  pagedSnapTargetOffset,
} from '.';

beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }));
afterEach(() => void vi.useRealTimers());

/** Rows of 400 whose video takes the upper 200, in a list of 800. */
function setUp(rowCount: number) {
  const activeCard = createActiveCardStore();
  const seen: string[] = [];
  const onNearEnd = vi.fn();
  const scroll = createFreeScroll({
    activeCard,
    gate: createPlayerMountSpeedGate(activeCard),
    holdFocus: () => false,
    rowHeightAt: () => 400,
    videoHeightAt: () => 200,
    onVisibleRows: (first, last) => void seen.push(`${first}-${last}`),
    onNearEnd,
  });
  scroll.connect();
  scroll.measure(rowCount, 800);
  let offset = 0;
  return {
    scroll,
    seen,
    onNearEnd,
    state: activeCard.getState,
    /** In steps of one frame each. */
    move(distance: number, perFrame: number) {
      for (const end = offset + distance; offset < end; ) {
        offset = Math.min(end, offset + perFrame);
        vi.advanceTimersByTime(16);
        scroll.onScroll(offset, Date.now());
      }
    },
  };
}

it('activates the card at the focus line, and reports the visible rows', () => {
  const { state, seen, move } = setUp(20);
  expect([state().activeIndex, seen]).toEqual([0, ['0-1']]);
  move(410, 10);
  expect([state().activeIndex, seen]).toEqual([2, ['0-1', '0-2', '1-2', '1-3']]);
});

it('comes back to the first card', () => {
  const { scroll, state, move } = setUp(20);
  move(90, 10);
  expect(state().activeIndex).toBe(0);
  move(20, 10);
  expect(state().activeIndex).toBe(1);
  scroll.onScroll(0);
  expect(state().activeIndex).toBe(0);
});

it('doesn’t report rows during a fling, until it slows', () => {
  const { state, seen, move } = setUp(100);
  move(8000, 100);
  expect([state().mountEligible, seen]).toEqual([false, ['0-1', '0-2']]);
  vi.advanceTimersByTime(CHIPS_SETTLE_VETO_MS);
  expect([state().mountEligible, seen.at(-1)]).toEqual([true, '20-21']);
});

it('loads more well before the end', () => {
  const { onNearEnd, move } = setUp(20);
  move(4700, 100);
  expect(onNearEnd).not.toHaveBeenCalled();
  move(100, 100);
  expect(onNearEnd).toHaveBeenCalled();
});

it('keeps the card that was jumped to while the list goes there', () => {
  const { scroll, state, move } = setUp(20);
  scroll.jumpTo(7);
  move(400, 400);
  expect(state().activeIndex).toBe(7);
  vi.advanceTimersByTime(A11Y_JUMP_DISARM_MS);
  move(10, 10);
  expect(state().activeIndex).toBe(2);
});

it('has a key for each row, also of an item that comes twice', () => {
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

it('replaces a crashed card with a fallback of the same height', () => {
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
