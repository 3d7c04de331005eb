/*
 * Pins the numbers that the swing, marker and confetti calculations yield, then drives the two
 * hooks through changes of input. Changing a tuning constant in those modules will usually mean
 * working out the expected values here again.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { useTrovikBreakMedia } from './break-media';
import { trovikHitConfettiCount } from './confetti-field';
import { ART_BODY_CONFETTI_ORIGIN_Y_PX, ART_TOP_CROP_PX, ART_VISIBLE_HEIGHT_PX } from './geometry';
import { type HitFeedbackInputs, trovikMarkerClipIndex, useTrovikHitFeedback } from './hit-feedback';
import { trovikMarkerPlacement } from './hit-marker';
import { TROVIK_IDLE_RESUME_TRACK, trovikHitOffsetTrack } from './swing-tracks';

it('trovikHitOffsetTrack: winds up to the peak, and ends at rest', () => {
  const { inputRange, degrees, durationMs } = trovikHitOffsetTrack('SMASH', -1);
  // 150 ms of wind-up and six half-swings of 3721.6 ms together.
  expect(durationMs).toBeCloseTo(3871.6);
  // 11 points belong to the wind-up and 248 to the half-swings. Direction -1 puts the peak of 78
  // on the negative side.
  expect([inputRange.length, inputRange.at(-1), Math.min(...degrees)]).toEqual([259, 1, -78]);
  // The first swing back keeps 0.58 of the peak: 78 * 0.58 = 45.24.
  expect(Math.max(...degrees)).toBeCloseTo(45.24);
  // The last angle is 0 times -1, or -0, which an exact comparison would tell from 0.
  expect(degrees.at(-1)).toBeCloseTo(0);
  expect(TROVIK_IDLE_RESUME_TRACK.degrees[0]).toBeCloseTo(0);
});

it('trovikMarkerPlacement and trovikHitConfettiCount place markers and confetti on the body', () => {
  expect(
    [ART_TOP_CROP_PX, ART_VISIBLE_HEIGHT_PX, ART_BODY_CONFETTI_ORIGIN_Y_PX].map((px) => px.toFixed(3)),
  ).toEqual(['30.334', '175.644', '66.959']);
  const { topPx, acrossPx } = trovikMarkerPlacement('SWING', 1);
  expect([topPx.toFixed(3), acrossPx.toFixed(3)]).toEqual(['66.175', '-14.964']);
  expect([2, 3, 4, 5, 6].map(trovikMarkerClipIndex)).toEqual([2, 1, 2, 0, 2]);
  expect(trovikHitConfettiCount('SMASH', 'HEALTHY')).toBe(0);
  // 7 * 0.35 rounds to 2, which the minimum raises to 4.
  expect(trovikHitConfettiCount('SWING', 'DETERIORATED')).toBe(4);
});

it('useTrovikHitFeedback: reacts to rises only, expires, and replays nothing after a pause', () => {
  vi.useFakeTimers();
  let inputs: HitFeedbackInputs = {
    hitNonce: 4,
    hitTier: 'SLAM',
    damageState: 'DETERIORATED',
    reduceMotion: false,
    live: true,
  };
  // The callback reads the variable anew, so replacing the object before a rerender is enough.
  const { result, rerender } = renderHook(() => useTrovikHitFeedback(inputs));
  const seen = () => [result.current.activeHit?.nonce, result.current.escalation?.to];
  function change(fields: Partial<HitFeedbackInputs>) {
    inputs = { ...inputs, ...fields };
    rerender();
    return seen();
  }
  const nothing = [undefined, undefined];
  expect(seen()).toEqual(nothing);
  expect(change({ hitNonce: 3, damageState: 'HEALTHY' })).toEqual(nothing);
  expect(change({ hitNonce: 5, damageState: 'ALMOST_BROKEN' })).toEqual([5, 'ALMOST_BROKEN']);
  act(() => vi.advanceTimersByTime(2000));
  expect(seen()).toEqual([5, undefined]);
  // Makes 3872 ms in all, just past the 3871.6 that a SLAM swing lasts.
  act(() => vi.advanceTimersByTime(1872));
  expect(seen()).toEqual(nothing);
  expect(change({ hitNonce: 6, reduceMotion: true })).toEqual([6, undefined]);
  // No time has passed since hit 6, so it is the resume that clears it, not its timer.
  expect(change({ reduceMotion: false })).toEqual(nothing);
});

it.each([
  ['onBreakReady', true],
  ['onBreakError', false],
] as const)('useTrovikBreakMedia: a burst keeps its still until %s', (report, plays) => {
  const { result, rerender } = renderHook(
    (key: string) => useTrovikBreakMedia(key, 'HEALTHY', { isBroken: true, breakIsNextBeat: false }),
    { initialProps: 'a' },
  );
  // The clip has neither loaded nor failed, so the still stays in view.
  expect(result.current.showsStill).toBe(true);
  act(() => result.current[report]());
  expect(result.current).toMatchObject({
    showsStill: false,
    mountsBreakVideo: plays,
    playsBreakVideo: plays,
  });
  // A new key drops the reported outcome, so the still returns even after a failed clip.
  rerender('b');
  expect(result.current).toMatchObject({ showsStill: true, playsBreakVideo: true });
});
