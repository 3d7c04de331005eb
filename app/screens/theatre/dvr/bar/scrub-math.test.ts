import { expect, it, vi } from 'vitest';
import { lineFraction, scrubTargetForX } from './scrub-math';
import { dvrSeekPreview } from './seek-preview';

it.each([
  ['the reach zone', 24, 356, 600, 0, false],
  ['the middle', 174, 356, 600, 290, false],
  ['the end of the line', 324, 356, 600, 580, false],
  ['right of the line', 325, 356, 600, 600, true],
  ['a band narrower than the reach zone', 10, 52, 600, 290, false],
  ['a window shorter than the gap', 300, 356, 15, 0, false],
])('scrubTargetForX: %s', (_where, x, bandWidth, liveEdgeSeconds, offsetSeconds, snapped) => {
  const target = scrubTargetForX({ x, bandWidth, liveEdgeSeconds, lineInsetRight: 32, gapSeconds: 20 });
  expect(target).toEqual({ offsetSeconds, snapped });
});

it('lineFraction: the line leaves out the gap only while the dot shows', () => {
  const at = { offsetSeconds: 50, liveEdgeSeconds: 100, gapSeconds: 20 };
  expect([true, false].map((dotShown) => lineFraction({ ...at, dotShown }))).toEqual([0.625, 0.5]);
  expect(lineFraction({ ...at, liveEdgeSeconds: 10, dotShown: true })).toBe(0);
});

it('dvrSeekPreview: only `set` notifies without a change', () => {
  const listener = vi.fn();
  const unsubscribe = dvrSeekPreview.subscribe(listener);
  dvrSeekPreview.clear();
  dvrSeekPreview.setPlayhead(null);
  expect(listener).not.toHaveBeenCalled();
  dvrSeekPreview.set({});
  expect(listener).toHaveBeenCalledOnce();
  unsubscribe();
});
