/*
 * Checks both release reasons at their exact boundaries in an 800-high viewport: 792 + 8 reaches
 * the fold, and 700 + 100 - 8 = 792 is the offset that hides the row.
 */
import { expect, it, vi } from 'vitest';
import { createFirstViewportTracker } from './first-viewport';

it.each([
  { y: 792, offset: 0, calls: [['below-fold']] },
  { y: 780, offset: 0, calls: [] },
  { y: 700, offset: 791, calls: [] },
  { y: 700, offset: 792, calls: [['scrolled-away']] },
])('createFirstViewportTracker: a row at $y, scrolled to $offset: $calls', ({ y, offset, calls }) => {
  const tracker = createFirstViewportTracker();
  const onRelease = vi.fn();
  tracker.watch('row', 8, onRelease);
  tracker.setRect('row', y, 100);
  tracker.setViewportHeight(800);
  tracker.setScrollOffset(offset);
  // Repeated to show that a released watcher isn't called again.
  tracker.setScrollOffset(offset);
  expect(onRelease.mock.calls).toEqual(calls);
});
