import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { noteServiceTime } from '#app/platform';
import { TheatreStoreProvider, useTheatreStoreApi } from '#app/theatre-session';
import { createTestPlatform, TestProviders } from '#test/kit';
import {
  dvrA11yStepTarget,
  dvrNativeSeekLanded,
  dvrSeeksLoadedArchive,
  dvrTargetFor,
  hasCaughtUpToLive,
  isWithinDvrGap,
  streamAgeSeconds,
  useDvrGapSeconds,
  useDvrHoldHandlers,
} from '.';

it.each([
  [-30, 3600, 3570],
  [100, 3600, 100],
  [5000, 3600, 3599],
  [0, 3600, 1],
  [-5000, 3600, 1],
  [40, 0, 1],
])('dvrTargetFor: offset %d in an archive of %d s leads to %d', (offset, duration, target) => {
  expect(dvrTargetFor(offset, duration)).toBe(target);
});

it('dvrNativeSeekLanded detects a player at the target, and dvrSeeksLoadedArchive a loaded archive', () => {
  expect([dvrNativeSeekLanded(5, 5), dvrNativeSeekLanded(6, 1), dvrNativeSeekLanded(6, 11.5)]).toEqual([
    false,
    true,
    false,
  ]);
  const [here, there] = ['a', 'b'].map((vodId) => ({ vodId, offsetSeconds: -30 }));
  if (!here || !there) throw new Error('unreachable');
  expect(dvrSeeksLoadedArchive(here, here, 60)).toBe(true);
  expect(dvrSeeksLoadedArchive(null, here, 60)).toBe(false);
  expect(dvrSeeksLoadedArchive(there, here, 60)).toBe(false);
  for (const duration of [0, Number.POSITIVE_INFINITY, Number.NaN]) {
    expect(dvrSeeksLoadedArchive(here, here, duration)).toBe(false);
  }
});

it.each([
  ['at normal speed never', 1, 99, true, false],
  ['within the gap, coming from outside', 2, 81, true, true],
  ['within the gap, but never outside', 2, 81, false, false],
  ['at the very edge', 2, 98.5, false, true],
])('hasCaughtUpToLive: %s', (_when, rate, position, leftGap, expected) => {
  expect(hasCaughtUpToLive({ position, duration: 100 }, rate, 20, leftGap)).toBe(expected);
  expect(hasCaughtUpToLive({ position, duration: 0 }, rate, 20, leftGap)).toBe(false);
});

it('streamAgeSeconds: a clip is cut where the stream is, also on a phone that is five minutes ahead', () => {
  const phoneMs = Date.now();
  const serviceMs = phoneMs - 5 * 60_000;
  const tellTime = (ms: number) =>
    noteServiceTime(new Headers({ Date: new Date(ms).toUTCString() }), phoneMs);
  tellTime(serviceMs);
  const age = streamAgeSeconds(new Date(serviceMs - 100_000).toISOString());
  tellTime(phoneMs);
  expect(Math.abs((age ?? 0) - 100)).toBeLessThanOrEqual(2);
});

it('dvrA11yStepTarget steps back from live by at least the gap', () => {
  expect([isWithinDvrGap(100, 80, 20), isWithinDvrGap(100, 80.5, 20)]).toEqual([false, true]);
  expect(dvrA11yStepTarget('decrement', 300, 300, 20)).toBe(280);
  expect(dvrA11yStepTarget('decrement', 5, 300, 20)).toBe(0);
  expect(dvrA11yStepTarget('increment', 295, 300, 20)).toBe(300);
});

it.each([
  [0, 20],
  [-5, 20],
  [45, 45],
])('useDvrGapSeconds: a gap flag of %d gives %d s', (flag, seconds) => {
  const { platform } = createTestPlatform({ flags: { 'quenby-gap-seconds': flag } });
  const { result } = renderHook(useDvrGapSeconds, {
    wrapper: ({ children }) => <TestProviders platform={platform}>{children}</TestProviders>,
  });
  expect(result.current).toBe(seconds);
});

function holdIn(lockable: boolean) {
  const { result } = renderHook(
    () => ({ hold: useDvrHoldHandlers({ lockable }), store: useTheatreStoreApi() }),
    { wrapper: TheatreStoreProvider },
  );
  const theatre = result.current.store.getState;
  act(() => theatre().setDvrContent({ vodId: 'v', offsetSeconds: -60 }));
  const hold = (pull: number, canceled = false) =>
    act(() => {
      result.current.hold.onHoldStart();
      result.current.hold.onHoldPull(pull);
      const during = { boost: theatre().dvrHoldBoost, armed: theatre().dvrHoldPullArmed };
      result.current.hold.onHoldEnd(pull, canceled);
      expect(during).toEqual({ boost: true, armed: lockable && pull > 60 });
      expect([theatre().dvrHoldBoost, theatre().dvrHoldPullArmed]).toEqual([false, false]);
    });
  return { hold, rate: () => theatre().dvrPlaybackRate, setRate: theatre().setDvrPlaybackRate };
}

it('useDvrHoldHandlers keeps the speed of a hold that was pulled down, until the next one', () => {
  const { hold, rate, setRate } = holdIn(true);
  setRate(1.5);
  hold(60);
  expect(rate()).toBe(1.5);
  hold(61, true);
  expect(rate()).toBe(1.5);
  hold(61);
  expect(rate()).toBe(2);
  hold(61);
  expect(rate()).toBe(1);
  const other = holdIn(false);
  other.hold(200);
  expect(other.rate()).toBe(1);
});
