import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { accessibility, noop } from '#app/platform';
import { TestProviders } from '#test/kit';
import { seekBarAccessibilityValue, useDvrSpokenSeek, vodElapsedLabel, vodRemainingLabel } from '.';

function renderSpokenSeek() {
  const input = { position: 100, liveEdge: 400, atLive: false, drag: null, gapSeconds: 20, onSeek: noop };
  type Change = Partial<Parameters<typeof useDvrSpokenSeek>[0]>;
  const { result, rerender } = renderHook((change: Change) => useDvrSpokenSeek({ ...input, ...change }), {
    wrapper: TestProviders,
    initialProps: {},
  });
  const textAfter = (change: Change) => {
    rerender(change);
    return result.current[0].text;
  };
  return { textAfter, step: (target: number) => act(() => result.current[2](target)) };
}

it('useDvrSpokenSeek holds the spoken value during playback, and refreshes it after a jump', () => {
  const { textAfter } = renderSpokenSeek();
  for (let position = 101; position < 110; position++)
    expect(textAfter({ position })).toBe('5 minutes behind live');
  expect(textAfter({ position: 160 })).toBe('4 minutes behind live');
  expect(textAfter({ position: 160, drag: { position: 0, snapped: true } })).toBe('Live');
});

it('useDvrSpokenSeek announces a step, and keeps its text when the seek lands', () => {
  const announce = vi.spyOn(accessibility(), 'announce');
  const { textAfter, step } = renderSpokenSeek();
  step(160);
  expect(textAfter({ position: 158 })).toBe('4 minutes behind live');
  step(390);
  expect(announce.mock.calls).toEqual([['4 minutes behind live'], ['Live']]);
});

it('seekBarAccessibilityValue keeps labels and values inside the video', () => {
  expect([-3, 65.9, 3725].map((seconds) => vodElapsedLabel('en', seconds))).toEqual([
    '0:00',
    '1:05',
    '1:02:05',
  ]);
  expect(vodRemainingLabel('en', 70, 60)).toBe('-0:00');
  const nowAt = (seconds: number) => seekBarAccessibilityValue({ text: '', seconds, duration: 3599.6 }).now;
  expect([nowAt(-1), nowAt(4000)]).toEqual([0, 3600]);
});
