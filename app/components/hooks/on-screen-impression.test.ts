import { renderHook } from '@testing-library/react';
import type { LayoutChangeEvent } from 'react-native';
import { expect, it } from 'vitest';
import { isRightToLeft } from '#app/platform';
import { type OnScreenImpressionOptions, useOnScreenImpression } from './on-screen-impression';

const layout = (box: object) => ({ nativeEvent: { layout: box } }) as LayoutChangeEvent;

function setup(initialProps: Partial<OnScreenImpressionOptions> = {}) {
  const seen: string[] = [];
  const { result, rerender } = renderHook(
    (options) => useOnScreenImpression({ onImpression: (id) => seen.push(id), ...options }),
    { initialProps },
  );
  const tracker = result.current;
  const measure = () => tracker.containerProps.onLayout(layout({ width: 300, height: 500 }));
  const scrollTo = (contentOffset: object) =>
    tracker.containerProps.onScroll({ nativeEvent: { contentOffset } } as never);
  return { tracker, seen, rerender, measure, scrollTo };
}

it.each([
  ['exactly at the threshold', 450, 100, 0.5, true],
  ['just below the threshold', 451, 100, 0.5, false],
  ['touching only the edge', 500, 100, 0, false],
  ['mostly under the leading inset', 0, 100, 0.5, false],
  ['without a size', 200, 0, 0, false],
])('useOnScreenImpression: an item %s', (_, start, size, threshold, isSeen) => {
  const { tracker, seen, measure } = setup({ leadingInset: 60 });
  measure();
  tracker.registerRect('a', start, size, threshold);
  expect(seen).toEqual(isSeen ? ['a'] : []);
});

it('useOnScreenImpression reports in order of registration once measured and enabled, and each id once', () => {
  const { tracker, seen, measure, rerender, scrollTo } = setup({ enabled: false });
  tracker.registerItem('b', layout({ y: 100, height: 100 }));
  tracker.registerRect('a', 0, 100);
  tracker.registerRect('gone', 0, 100);
  tracker.registerProximity('near', 900, 400);
  tracker.registerProximity('far', layout({ y: 901, height: 10 }), 400);
  tracker.unregister('gone');
  measure();
  expect(seen).toEqual([]);
  rerender({ enabled: true });
  expect(seen).toEqual(['b', 'a', 'near']);
  scrollTo({ y: 1 });
  tracker.registerRect('a', 0, 100);
  expect(seen).toEqual(['b', 'a', 'near', 'far']);
});

it('useOnScreenImpression remembers reported ids across unregistering and remounting, until forgetFired', () => {
  const dedupeAcrossMounts = new Set<string>();
  const first = setup({ dedupeAcrossMounts });
  first.tracker.registerRect('a', 0, 100);
  expect(first.seen).toEqual([]);
  first.measure();
  first.tracker.unregister('a');

  const { tracker, seen, measure } = setup({ dedupeAcrossMounts });
  measure();
  tracker.registerRect('a', 0, 100);
  expect([seen, tracker.hasFired('a'), tracker.claimDisplay('a')]).toEqual([[], true, false]);
  tracker.unregister('a', { forgetFired: true });
  tracker.registerRect('a', 0, 100);
  expect(seen).toEqual(['a']);
});

it.each([
  [false, 'left', 600, 'right'],
  [true, 'right', -600, 'left'],
])('useOnScreenImpression tracks a row from its start (RTL: %s)', (isRtl, first, endOffset, last) => {
  isRightToLeft.install(isRtl);
  const { tracker, seen, measure, scrollTo } = setup({ axis: 'x' });
  measure();
  tracker.registerItem('left', layout({ x: 0, width: 100 }));
  tracker.registerItem('right', layout({ x: 800, width: 100 }));
  tracker.containerProps.onContentSizeChange(900);
  expect(seen).toEqual([first]);
  scrollTo({ x: endOffset });
  expect(seen).toEqual([first, last]);
});
