import { act, renderHook } from '@testing-library/react';
import { Dimensions } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { TheatreLayoutMode } from '#app/theatre-session';
import {
  useHoldWhile,
  useLandscapeToPortraitHold,
  usePortraitToLandscapeHandoff,
  useRotationInFlight,
} from '.';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.restoreAllMocks());

const UPRIGHT = { isPortrait: true, viewportPortrait: true };
const wait = (ms: number) => act(() => vi.advanceTimersByTime(ms));

it('useRotationInFlight is true until the window follows, for a second at most', () => {
  const { result, rerender } = renderHook(useRotationInFlight, { initialProps: UPRIGHT });
  rerender({ isPortrait: false, viewportPortrait: true });
  expect(result.current).toBe(true);
  rerender({ isPortrait: false, viewportPortrait: false });
  expect(result.current).toBe(false);
  rerender({ isPortrait: true, viewportPortrait: false });
  wait(999);
  expect(result.current).toBe(true);
  wait(1);
  expect(result.current).toBe(false);
  // Both at once: nothing to wait for.
  rerender(UPRIGHT);
  rerender({ isPortrait: false, viewportPortrait: false });
  expect(result.current).toBe(false);
});

it('usePortraitToLandscapeHandoff treats a window as rotated once the screen has rotated too', () => {
  const turnScreen = (width: number, height: number) =>
    vi.spyOn(Dimensions, 'get').mockReturnValue({ width, height, scale: 1, fontScale: 1 });
  turnScreen(400, 800);
  const { result, rerender } = renderHook(usePortraitToLandscapeHandoff, { initialProps: UPRIGHT });
  const wide = { isPortrait: true, viewportPortrait: false };
  rerender(wide);
  expect(result.current).toBe(false);
  wait(600);
  turnScreen(800, 400);
  rerender({ ...wide });
  expect(result.current).toBe(true);
  // The second rotation started with the window.
  wait(400);
  expect(result.current).toBe(false);

  rerender(UPRIGHT);
  rerender(wide);
  expect(result.current).toBe(true);
  rerender({ isPortrait: false, viewportPortrait: false });
  expect(result.current).toBe(false);
});

it('useLandscapeToPortraitHold keeps the landscape mode until the window is upright', () => {
  const { result, rerender } = renderHook(({ mode, release }) => useLandscapeToPortraitHold(mode, release), {
    initialProps: { mode: 'landscape-no-chat' as TheatreLayoutMode, release: false },
  });
  rerender({ mode: 'portrait', release: false });
  expect(result.current).toBe('landscape-no-chat');
  rerender({ mode: 'portrait', release: true });
  expect(result.current).toBe('portrait');
  rerender({ mode: 'landscape-one-chat', release: false });
  rerender({ mode: 'portrait', release: false });
  expect(result.current).toBe('landscape-one-chat');
  wait(1000);
  expect(result.current).toBe('portrait');
});

it('useHoldWhile holds the previous value', () => {
  const { result, rerender } = renderHook(({ value, hold }) => useHoldWhile(value, hold), {
    initialProps: { value: 1, hold: true },
  });
  const seen = [result.current];
  for (const [value, hold] of [
    [2, true],
    [3, false],
    [4, true],
    [5, true],
    [6, false],
  ] as const) {
    rerender({ value, hold });
    seen.push(result.current);
  }
  expect(seen).toEqual([1, 1, 3, 3, 3, 6]);
});
