/*
 * Checks two playing-time hooks and the quality cap under fake timers. Both hook tests feed one
 * helper, whose results line up one to one with the stretches.
 */
import { act, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { useNudgeSchedule } from './nudge/schedule';
import { cappedQuality } from './playback/quality-cap';
import { useWatchTimerCountdown } from './watch-timer/countdown';

beforeEach(() => void vi.useFakeTimers());

/** Runs a hook through stretches of [is playing, milliseconds], and returns its value after each. */
function play<T>(useValue: (isPlaying: boolean) => T, stretches: [boolean, number][]): T[] {
  // Mounts paused, so the first stretch starts the count through a re-render.
  const { result, rerender } = renderHook(useValue, { initialProps: false });
  return stretches.map(([isPlaying, ms]) => {
    rerender(isPlaying);
    act(() => void vi.advanceTimersByTime(ms));
    return result.current;
  });
}

// Eligible time reaches 8000 + 1999 + 1 = 10,000 ms at the first show, 15,000 at the hide and
// 45,000 at the second show.
it('useNudgeSchedule shows from 10 to 15 s and from 45 s, counting only eligible time', () => {
  const steps: [boolean, number, boolean][] = [
    [true, 8000, false],
    [false, 60_000, false],
    [true, 1999, false],
    [true, 1, true],
    [false, 60_000, false],
    [true, 4999, true],
    [true, 1, false],
    [true, 29_999, false],
    [true, 1, true],
  ];
  const stretches = steps.map(([isOn, ms]): [boolean, number] => [isOn, ms]);
  expect(play(useNudgeSchedule, stretches)).toEqual(steps.map((step) => step[2]));
});

// The wait is 30 - 10 = 20 s, met by 12,000 + 7999 + 1 ms. Of the next 1600 ms, the pause drops
// 600, so 999 more still leave 9.
it('useWatchTimerCountdown keeps the waited time over a pause, but not the part of a second', () => {
  const remaining = play(
    (isPlaying) => useWatchTimerCountdown(isPlaying, 30, 10).remainingSec,
    [
      [true, 12_000],
      [false, 60_000],
      [true, 7999],
      [true, 1],
      [true, 1600],
      [false, 60_000],
      [true, 999],
      [true, 20_000],
    ],
  );
  expect(remaining).toEqual([null, null, null, 10, 9, 9, 9, 0]);
});

// A first name within the cap gives undefined, and "audio_only" parses to NaN, which fails the
// comparison.
it.each([
  [['1080p60', '720p', '480p30', '160p', 'audio_only'], '480p30'],
  [['480p', '160p'], undefined],
  [['1080p', 'audio_only'], undefined],
])('cappedQuality of %o', (names, expected) => expect(cappedQuality(names)).toBe(expected));
