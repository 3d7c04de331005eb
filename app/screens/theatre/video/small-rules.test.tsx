/*
 * Checks small rules of the theatre's video: parsing of tuning values, keeping the screen's
 * watched state, gating, casting, surveys and recovery after failures. Pure functions are called
 * with tables of values. Hooks are rendered inside a store provider where they need one, and are
 * driven through store setters, a hand-operated app lifecycle and a fake clock.
 */
import { act, renderHook } from '@testing-library/react';
import { Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import { createManualLifecycle, lifecycle, setNetworkType } from '#app/platform';
import { TheatreStoreProvider, useTheatreStoreApi } from '#app/theatre-session';
import { installFakeHost } from '#test/kit';
import { isTheatrePlaybackGated } from './gating';
import { usePlaybackServices } from './playback-services';
import { deriveTheatrePlayerType } from './player-kind';
import { useTheatreSprigTrigger } from './survey';
import { resolveCorvaleCastBlock, useRecheckOnReturn } from './switches';
import {
  initialBitrateForQuality,
  lowLatencyInitialBufferMsForFlag,
  useLowLatencyPreference,
} from './tuning';
import { useIsVideoWatched } from './wake-lock';

// Names match despite case and surrounding spaces. A bare number is taken as a bitrate up to and
// including 10000000; 99999 is too low, and what can't be used gives 0.
it.each([
  [' 720P ', 5_000_000],
  ['720p60', 5_000_000],
  ['1080p', 0],
  ['99999', 0],
  ['10000000', 10_000_000],
  ['10000001', 0],
  ['fast', 0],
  ['', 0],
])('initialBitrateForQuality: an initial quality of %j is %d bit/s', (text, bitrate) => {
  expect(initialBitrateForQuality(text)).toBe(bitrate);
});

// 1000 is accepted and 999 is not. The last two rows rule out lenient parsing: `Number` would read
// 1e3 as 1000, and `parseInt` would read 3000ms as 3000.
it.each([
  [' 3000 ', 3000],
  ['1000', 1000],
  ['5001', 0],
  ['999', 0],
  ['1e3', 0],
  ['3000ms', 0],
])('lowLatencyInitialBufferMsForFlag: an initial buffer of %j is %d ms', (text, ms) => {
  expect(lowLatencyInitialBufferMsForFlag(text)).toBe(ms);
});

it('useLowLatencyPreference keeps the choice for the next theatre', async () => {
  // Takes a snapshot right after mounting, so the second theatre must know the choice without
  // waiting.
  const openTheatre = () =>
    renderHook(() => ({ isWanted: useLowLatencyPreference(), store: useTheatreStoreApi() }), {
      wrapper: TheatreStoreProvider,
    }).result.current;
  const first = openTheatre();
  // Lets promises that mounting started settle before the choice is changed.
  await act(async () => {});
  act(() => first.store.getState().setLowLatency(false));
  const next = openTheatre();
  expect([next.isWanted, next.store.getState().lowLatency]).toEqual([false, false]);
});

it('useIsVideoWatched outlasts the stalls of a bad network for two minutes, and no pause', () => {
  vi.useFakeTimers();
  const { result } = renderHook(() => ({ isWatched: useIsVideoWatched(), store: useTheatreStoreApi() }), {
    wrapper: TheatreStoreProvider,
  });
  const { setIsPlaying, setPlaybackState } = result.current.store.getState();
  // The change and the clock need separate `act` calls: effects of the change must have run, and
  // set their timers, before time moves.
  const after = (change: () => void, seconds = 0) => {
    act(change);
    act(() => void vi.advanceTimersByTime(seconds * 1000));
    return result.current.isWatched;
  };
  act(() => setIsPlaying(true));
  // Loading before anything has played doesn't count as watching.
  expect(after(() => setPlaybackState('loading'))).toBe(false);
  // Each stall lasts 90 seconds, under the limit of 120, and the playing state between them starts
  // the count afresh.
  for (const state of ['playing', 'buffering', 'playing', 'error'] as const)
    expect(after(() => setPlaybackState(state), 90)).toBe(true);
  // Moving from error to loading doesn't restart the count: 90 + 60 = 150 seconds, past the limit.
  expect(after(() => setPlaybackState('loading'), 60)).toBe(false);
  expect(after(() => setPlaybackState('playing'))).toBe(true);
  // No time passes here, so a pause must take effect at once.
  expect(after(() => setPlaybackState('paused'))).toBe(false);
});

it('isTheatrePlaybackGated holds playback back for any one reason', () => {
  // Passes every check. Each reason below changes one field of it, so a condition dropped from the
  // rule shows up as a false.
  const open = {
    gateDataResolved: true,
    activeGate: null,
    ageGateShouldGate: false,
    isSubOnlyPreviewExpired: false,
    hostPausedPlayback: false,
    hasBlockingPlayerError: false,
  };
  const reasons = [
    { gateDataResolved: false },
    { activeGate: 'mature' as const },
    { ageGateShouldGate: true },
    { isSubOnlyPreviewExpired: true },
    { hostPausedPlayback: true },
    { hasBlockingPlayerError: true },
  ];
  expect(isTheatrePlaybackGated(open)).toBe(false);
  expect(reasons.map((reason) => isTheatrePlaybackGated({ ...open, ...reason }))).not.toContain(false);
});

it('useRecheckOnReturn rechecks after the background, but neither after a short interruption nor rewound', () => {
  const app = createManualLifecycle();
  lifecycle.install(app);
  const recheck = vi.fn();
  const { rerender } = renderHook(useRecheckOnReturn, { initialProps: { isRewound: false, recheck } });
  // Goes straight back to active, so the two trips differ just in the state passed through.
  const leave = (state: 'inactive' | 'background') => {
    app.moveTo(state);
    app.moveTo('active');
  };
  leave('inactive');
  expect(recheck).not.toHaveBeenCalled();
  leave('background');
  // The options change without a new mount, so the hook must use the latest ones. The count of 1
  // comes from the trip before this.
  rerender({ isRewound: true, recheck });
  leave('background');
  expect(recheck).toHaveBeenCalledTimes(1);
});

it('resolveCorvaleCastBlock blocks casting of portrait video', async () => {
  const reportError = vi.fn();
  // Rejects, to show that a failed stop is reported and doesn't reach the caller.
  const castController = { stopCasting: () => Promise.reject(new Error('gone')) };
  const block = (stream: { isDualFormat?: boolean; width: number; height: number } | null) =>
    resolveCorvaleCastBlock({ stream, reportError, castController });
  const tall = { width: 720, height: 1280 };
  expect(block(tall)).toMatchObject({ castBlocked: true, canTargetReceiver: false });
  // The size is the same as before, so the dual format alone lifts the block.
  expect(block({ ...tall, isDualFormat: true })).toMatchObject({
    castBlocked: false,
    canTargetReceiver: true,
  });
  // Without a stream nothing is blocked, yet there is nothing to cast either.
  expect(block(null)).toMatchObject({ castBlocked: false, canTargetReceiver: false });
  await block(tall).stopCastingForBlockedStream();
  expect(reportError).toHaveBeenCalledTimes(1);
});

it('useTheatreSprigTrigger triggers the survey once per channel, for viewers who entered on the classic stage', () => {
  const trackEventForSurvey = vi.fn();
  installFakeHost({ VexoraRNSprig: { trackEventForSurvey } });
  const facts = {
    ready: true,
    channelLogin: 'orla',
    isLive: true,
    servesPortraitGroup: undefined as boolean | undefined,
    corvaleSelected: false,
    referralSource: undefined,
  };
  const { rerender } = renderHook(useTheatreSprigTrigger, { initialProps: facts });
  // Whether the stream has a portrait group is still unknown, so the event's name can't be chosen
  // yet.
  expect(trackEventForSurvey).not.toHaveBeenCalled();
  // The viewer entered this channel on the classic stage, so switching stage now still sends the
  // event.
  rerender({ ...facts, servesPortraitGroup: true, corvaleSelected: true });
  // The channel has been reported already, so a changed format sends nothing.
  rerender({ ...facts, servesPortraitGroup: false });
  rerender({ ...facts, servesPortraitGroup: false, channelLogin: 'pax', corvaleSelected: true });
  // This channel was entered on the other stage, and leaving that stage later doesn't make it
  // count.
  rerender({ ...facts, servesPortraitGroup: false, channelLogin: 'pax' });
  rerender({ ...facts, servesPortraitGroup: false, channelLogin: 'mabel' });
  expect(trackEventForSurvey.mock.calls).toEqual([
    ['qv_corvale_classic_theatre', { referral_source: '' }],
    ['qv_livestream_theatre', { referral_source: '' }],
  ]);
});

// With both flags set, picture-in-picture wins.
it.each([
  [true, true, 'android_pip'],
  [false, true, 'background_audio'],
  [false, false, 'mobile_player'],
])(
  'deriveTheatrePlayerType: picture-in-picture %s, background audio %s: "%s"',
  (isPip, isBackground, type) => {
    expect(deriveTheatrePlayerType(isPip, isBackground)).toBe(type);
  },
);

it('usePlaybackServices, back online, loads a video again only if it has failed', () => {
  vi.useFakeTimers();
  const restart = vi.fn();
  const { result } = renderHook(
    () => {
      usePlaybackServices({ restart });
      return useTheatreStoreApi().getState();
    },
    { wrapper: TheatreStoreProvider },
  );
  const { setPlayerError } = result.current;
  // Clears the error as a successful load would, so that one failure leads to one restart.
  restart.mockImplementation(() => setPlayerError(null));
  function reconnect() {
    // Losing the network and regaining it makes one reconnection.
    for (const type of ['none', 'wifi'] as const) setNetworkType(type);
    act(() => void vi.advanceTimersByTime(60_000));
  }
  // Without an error, a reconnection must leave the running video alone.
  reconnect();
  expect(restart).not.toHaveBeenCalled();
  act(() => setPlayerError({ reason: 'network' }));
  reconnect();
  expect(restart).toHaveBeenCalledOnce();
});

// The reason "offline" appears twice: the channel's being live decides whether the video comes
// back. A geo block stays, live or not.
it.each([
  ['live', true, 'network', true],
  ['live', true, 'offline', true],
  ['live', true, 'unauthorized', true],
  ['offline', false, 'offline', false],
  ['live', true, 'geo_blocked', false],
])(
  'usePlaybackServices: the video of a channel that is %s (%s) and fails as "%s" comes back by itself: %s',
  (_state, isLive, reason, comesBack) => {
    vi.useFakeTimers();
    const restart = vi.fn();
    const { result } = renderHook(
      () => {
        usePlaybackServices({ restart, isLive });
        return useTheatreStoreApi().getState();
      },
      { wrapper: TheatreStoreProvider },
    );
    act(() => {
      result.current.setIsPlaying(true);
      result.current.setPlayerError({ reason });
    });
    act(() => void vi.advanceTimersByTime(5000));
    // This mock leaves the error in place, so further attempts may follow. The check asks just
    // whether there was one.
    expect(restart.mock.calls.length > 0).toBe(comesBack);
  },
);

// The counts are restarts while in the background, then the total after returning. A live stream
// recovers in the background and isn't loaded twice; a rewound one waits for the return.
it.each([
  ['a live stream', null, [1, 1]],
  // Android would keep the old player, and React Native drop its events.
  ['a rewound stream', { vodId: '9001', offsetSeconds: -30 }, [0, 1]],
])(
  'usePlaybackServices, Android: after a failure in the background, loads %s again',
  (_what, dvrContent, counts) => {
    vi.useFakeTimers();
    vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
    installFakeHost({ VexoraRNBackgroundAudio: { isBackgroundAudioAllowed: () => true } });
    const app = createManualLifecycle();
    lifecycle.install(app);
    const restart = vi.fn();
    const { result } = renderHook(
      () => {
        usePlaybackServices({ restart, isLive: true });
        return useTheatreStoreApi().getState();
      },
      { wrapper: TheatreStoreProvider },
    );
    const { setPlayerError, setDvrContent } = result.current;
    restart.mockImplementation(() => setPlayerError(null));
    act(() => setDvrContent(dvrContent));
    act(() => app.moveTo('background'));
    act(() => setPlayerError({ reason: 'network' }));
    act(() => void vi.advanceTimersByTime(60_000));
    // Read before the app becomes active, because the mock's count keeps growing.
    const inBackground = restart.mock.calls.length;
    act(() => app.moveTo('active'));
    expect([inBackground, restart.mock.calls.length]).toEqual(counts);
  },
);
