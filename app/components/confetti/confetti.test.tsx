import { act, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { accessibility, createManualAccessibility } from '#app/platform';
import { renderWithProviders } from '#test/kit';
import { ConfettiOverlay } from '.';
import { bucketPhase, finiteBucketDuration, finiteBucketEasing, phasedFall } from './timing';

const running = vi.hoisted(() => new Set<object>());
vi.mock('./field', async (original) => ({
  ...(await original<object>()),
  buildBucketAnimation: (bucket: object) => ({
    start: () => running.add(bucket),
    stop: () => running.delete(bucket),
  }),
}));

it('bucketPhase and phasedFall wrap phases, and finiteBucketDuration clamps its inputs', () => {
  expect([bucketPhase(250, 1000), bucketPhase(-250, 1000), bucketPhase(250, 0)]).toEqual([0.25, 0.75, 0]);
  expect([phasedFall(0.75, 0.5), phasedFall(-0.25, 0)]).toEqual([0.25, 0.75]);
  expect(finiteBucketDuration(500, 1000, 2)).toBe(2500);
  expect(finiteBucketDuration(-5, 1000, 2.7)).toBe(2000);
  expect(finiteBucketDuration(Number.NaN, 1000, 0)).toBe(1000);
});

it('finiteBucketEasing rests, ramps once per cycle, and ends at 1', () => {
  expect([0.2, 0.4, 0.6, 0.8, 1].map(finiteBucketEasing(500, 1000, 2))).toEqual([0, 0.5, 0, 0.5, 1]);
  expect(finiteBucketEasing(500, 0, 2)(1)).toBe(0);
});

it('ConfettiOverlay restarts only when an input really changes, and stops for reduce motion and on unmount', () => {
  const settings = createManualAccessibility();
  accessibility.install(settings);
  const overlay = (colors: string[]) => <ConfettiOverlay confettiCount={50} colors={colors} />;
  const pieceCount = () => screen.getByTestId('confetti-overlay').childElementCount;
  const { rerender, unmount } = renderWithProviders(overlay(['red']));
  const first = [...running];
  expect([pieceCount(), first.length]).toEqual([50, 6]);

  rerender(overlay(['red']));
  expect(first.every((bucket) => running.has(bucket))).toBe(true);
  rerender(overlay([]));
  expect([first.some((bucket) => running.has(bucket)), running.size]).toEqual([false, 6]);

  act(() => settings.set({ isReduceMotionOn: true }));
  expect([pieceCount(), running.size]).toEqual([0, 0]);
  act(() => settings.set({ isReduceMotionOn: false }));
  expect(running.size).toBe(6);
  unmount();
  expect(running.size).toBe(0);
});
