import { renderHook } from '@testing-library/react';
import { afterEach, expect, it, vi } from 'vitest';
import { createAdSkanStub, type SkanMetadata } from '#app/player';
import { reportDisplayImpression } from '../slots';
import { withFitViewportWidth } from './fit-viewport';
import { useAdDwell } from './use-ad-dwell';
import { useSkanImpression } from './use-skan-impression';

afterEach(() => void vi.unstubAllGlobals());

it('useAdDwell starts from zero after a break, and fires once', () => {
  vi.useFakeTimers();
  const onDwellElapsed = vi.fn();
  const { rerender } = renderHook((armed) => useAdDwell({ armed, dwellMs: 4000, onDwellElapsed }), {
    initialProps: true,
  });
  vi.advanceTimersByTime(3900);
  rerender(false);
  rerender(true);
  vi.advanceTimersByTime(3900);
  expect(onDwellElapsed).not.toHaveBeenCalled();
  vi.advanceTimersByTime(9000);
  expect(onDwellElapsed).toHaveBeenCalledOnce();
});

it('useSkanImpression ends only an impression that it started', () => {
  const store = createAdSkanStub();
  const metadata = { network: 'n' } as SkanMetadata;
  const { rerender, unmount } = renderHook((active) => useSkanImpression(metadata, active, store), {
    initialProps: false,
  });
  rerender(true);
  rerender(false);
  unmount();
  expect(store.calls).toEqual([{ kind: 'startImpression', metadata }, { kind: 'endImpression' }]);
});

const META = '<meta name="viewport" content="width=360">';

it.each([
  ['<HEAD lang=en></HEAD>', 360.4, `<HEAD lang=en>${META}</HEAD>`],
  ['<html><header>', 359.5, `<html><head>${META}</head><header>`],
  ['<header>', 360, `<head>${META}</head><header>`],
  ['<meta name=viewport>', 360, '<meta name=viewport>'],
  ['<p>', Number.NaN, '<p>'],
])('withFitViewportWidth(%s, %s)', (html, width, fitted) => {
  expect(withFitViewportWidth(html, width)).toBe(fitted);
});

it('withFitViewportWidth isn’t held up by hostile markup', () => {
  // With a quadratic search, this takes longer than a test may.
  for (const tag of ['<meta\t', '<head\t', '<html\t']) withFitViewportWidth(tag.repeat(100_000), 360);
});

it.each([
  ['https://ads.example/seen', 1],
  ['file:///etc/hosts', 0],
])('reportDisplayImpression fires the beacon %s %s times', (imp, times) => {
  vi.stubGlobal(
    'fetch',
    vi.fn(async () => {}),
  );
  const bid = { width: 1, height: 1, imp };
  reportDisplayImpression({ bid, format: 'BDA', adType: '', adSessionId: '', impressionId: '' }, undefined);
  expect(fetch).toHaveBeenCalledTimes(times);
});
