import { ApolloProvider } from '@apollo/client/react';
import { act, renderHook } from '@testing-library/react';
import { AppState } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { blurThumbnailUrl } from '#app/components';
import { createScrubGestures } from '#app/player/scrub';
import { createTestGraphQLClient, renderHookWithProviders } from '#test/kit';
import type { ClipContent } from '../model';
import { NOOP_FEED_REPORTER } from '../tracking';
import { resolveClipPlayback, useClipHoldControl, useClipSource, useMadeClip } from './playback';
import { useClipWatchTracking } from './watch';
import { SETTLE_DELAY_MS, usePlayerMountLifecycle } from './watch/mount-lifecycle';

beforeEach(() => void vi.useFakeTimers());
/**
 * The async variant also lets promises settle between timers, which the polling test needs for its
 * query answers; act applies the resulting state updates.
 */
const wait = (ms: number) => act(async () => void (await vi.advanceTimersByTimeAsync(ms)));

/**
 * The baseline is a clip that plays. Each case below overrides just the inputs it is about.
 */
const WATCHED = {
  isActive: true,
  warmFirstFrame: false,
  feedVisible: true,
  disableAutoplay: false,
  isTapped: false,
  userPaused: false,
  holdMode: null,
  isScrubbing: false,
  isObstructed: false,
};

// Mounting and playing are separate results: a warm card mounts without playing, and an obstructed
// one stays mounted but pauses. With autoplay disabled even warming is off, until a tap overrides
// it.
it.each([
  [{}, true, true],
  [{ feedVisible: false }, false, false],
  [{ isActive: false, feedVisible: false, warmFirstFrame: true }, true, false],
  [{ isActive: false, warmFirstFrame: true, disableAutoplay: true }, false, false],
  [{ disableAutoplay: true }, false, false],
  [{ disableAutoplay: true, isTapped: true }, true, true],
  [{ isObstructed: true }, true, false],
])('resolveClipPlayback: %o mounts %s, plays %s', (inputs, isMounted, shouldPlay) => {
  expect(resolveClipPlayback({ ...WATCHED, ...inputs })).toMatchObject({ isMounted, shouldPlay });
});

/**
 * The hook's prop is whether the card is active, so a test can leave the card by a re-render;
 * whether it plays is fixed per render.
 */
function renderHold(isPlaying = true) {
  const track = vi.fn();
  const about = {
    clipDurationSeconds: 30,
    clipSlug: 'a',
    channelId: '1',
    videoOrientation: '',
    screenName: '',
  };
  const hook = renderHook((isActive) => useClipHoldControl({ ...about, isActive, isPlaying, track }), {
    initialProps: true,
  });
  return { ...hook, track };
}

// Near either edge of a playing clip a hold changes the speed, as at 10 and 81 of 100, while 20
// already pauses. A paused clip or a width of 0 gives "hide".
it.each([
  [10, 100, true, 'speed'],
  [20, 100, true, 'pause'],
  [81, 100, true, 'speed'],
  [10, 100, false, 'hide'],
  [10, 0, true, 'hide'],
])('useClipHoldControl: x %i of %i, playing %s, is "%s"', async (x, width, isPlaying, mode) => {
  const { result, track } = renderHold(isPlaying);
  result.current.onPressIn(x, width);
  await wait(3700);
  expect(result.current.holdMode).toBe(mode);
  act(result.current.onPressOut);
  // The press lasts 3.7 s but 3.2 s are tracked: the first half second is not part of the hold.
  // The other modes track nothing on release.
  expect(track.mock.calls.map(([, properties]) => properties.speed_control_duration)).toEqual(
    mode === 'speed' ? [3.2] : [],
  );
});

it('useClipHoldControl: leaving the card drops the hold untracked', async () => {
  const { result, rerender, track } = renderHold();
  result.current.onPressIn(5, 100);
  // Long enough for the hold to have begun, since the case above loses just 500 ms to the delay.
  await wait(900);
  rerender(false);
  expect(result.current.holdMode).toBeNull();
  act(result.current.onPressOut);
  expect(track).not.toHaveBeenCalled();
});

it('useMadeClip: reads a new clip again until its video is made', async () => {
  const clipWith = (creationState: string, ...videoQualities: object[]) =>
    ({
      __typename: 'Clip',
      slug: 'a',
      assets: [{ creationState, videoQualities }],
    }) as unknown as ClipContent;
  const made = clipWith('CREATED', { sourceURL: '/a.mp4' });
  // Each request takes the next answer, so the first still finds the clip unfinished and the
  // second finds it made.
  const answers = [clipWith('CREATING'), made];
  const { client, asked } = createTestGraphQLClient({ DeepLinkedClip: () => ({ clip: answers.shift() }) });
  const { result } = renderHookWithProviders(() => useMadeClip(clipWith('CREATING'), true), {
    graphql: client,
  });
  // Short steps let an answer arrive and schedule the next read before the clock moves on. The
  // minute runs well past the second answer, so the count of two also shows that reading stops.
  for (let seconds = 0; seconds < 60; seconds += 2) await wait(2000);
  expect(result.current?.assets).toEqual(made.assets);
  expect(asked).toHaveLength(2);
});

it('useClipSource: a failed clip that loads again has failed until the load has lasted a moment', async () => {
  const { client } = createTestGraphQLClient({});
  const { result } = renderHook(() => useClipSource({} as ClipContent, undefined, true), {
    wrapper: ({ children }) => <ApolloProvider client={client}>{children}</ApolloProvider>,
  });
  const fail = () => result.current.onError({ reason: 'network', message: '', willRetry: false });
  const failures = [];
  // Each load gets 300 ms, too short to clear the failure, and the second failure interrupts the
  // first load. The last load gets 300 ms more and clears it by 600 ms.
  for (const step of [fail, () => result.current.onLoad(), fail, () => result.current.onLoad()]) {
    act(step);
    await wait(300);
    failures.push(result.current.hasFailed);
  }
  await wait(300);
  expect([...failures, result.current.hasFailed]).toEqual([true, true, true, true, false]);
});

it('useClipWatchTracking: reports at the breakpoints across loops, and stops counting in a stall', async () => {
  const reporter = { ...NOOP_FEED_REPORTER, reportWatch: vi.fn(), reportCompletion: vi.fn() };
  const { result, unmount } = renderHook(() =>
    useClipWatchTracking({
      interactionItem: { type: 'FeedClip', id: '1' },
      reporter,
      isActive: true,
      isPlaying: true,
      userPaused: false,
      muted: false,
      maxStreamWatchSeconds: null,
      watchBreakpoints: [3, 10, 30],
      impressionID: 'i',
      onClipEnded() {},
    }),
  );
  // The clip loops every 12 s, so 32 s end it twice and leave it at position 8. The breakpoint at
  // 30 falls in the third loop, which shows that watched time adds up across loops.
  for (let second = 1; second <= 32; second++) {
    await wait(1000);
    result.current.handleProgress({ position: second % 12 });
    if (second % 12 === 0) result.current.handleEnded();
  }
  // The position stays at 8 for 20 s, yet the total grows by only 2 s, from 32 to 34.
  for (let stalled = 0; stalled < 20; stalled++) {
    await wait(1000);
    result.current.handleProgress({ position: 8 });
  }
  // Unmounting sends the "EXIT" report, so it must come before the calls are read. Two loop ends
  // still make one completion.
  unmount();
  const reports = reporter.reportWatch.mock.calls.map(
    ([, watch]) => `${watch.reason} ${watch.totalSecondsWatched}`,
  );
  expect(reports).toEqual(['INTERVAL 3', 'INTERVAL 10', 'INTERVAL 30', 'EXIT 34']);
  expect(reporter.reportCompletion).toHaveBeenCalledOnce();
  expect(result.current.getWatched()).toEqual({ secondsWatched: 34, loopIndex: 2, playerPosition: 8 });
});

// After a dismiss the hook keeps listening past its unmount, so going to the background is still
// seen before the settling step. After a swipe nothing follows the unmount.
it.each([
  ['swipe', ['playerMounted', 'playerUnmounted']],
  ['dismiss', ['playerMounted', 'playerUnmounted', 'appBackgrounded', 'settleDismiss']],
])('usePlayerMountLifecycle: the transitions after a %s', async (reason, expected) => {
  const listeners = new Set<(state: 'background') => void>();
  vi.spyOn(AppState, 'addEventListener').mockImplementationOnce((_type, listener) => {
    listeners.add(listener);
    return { remove: () => listeners.clear() };
  });
  const seen: string[] = [];
  renderHook(() =>
    usePlayerMountLifecycle({
      enabled: true,
      isPlayerMounted: true,
      dispatch: ({ type }) => seen.push(type),
      getExitReason: () => reason,
    }),
  ).unmount();
  await wait(1);
  for (const listener of listeners) listener('background');
  await wait(SETTLE_DELAY_MS);
  expect(seen).toEqual(expected);
  // The listener that outlived the unmount must be removed once the delay is over, or it would
  // leak.
  expect(listeners.size).toBe(0);
});

// With 30 s over 100 points, -5 clamps to 0, 140 to 30, and 50 gives 15. The tap on a width of 0
// leaves no call. The first finish follows a release and cancels nothing; the second has none
// before it, so it cancels.
it('createScrubGestures: clamps a touch, ignores an unmeasured track, and cancels an unreleased drag', () => {
  const owner = {
    onScrubStart: vi.fn(),
    setDragPosition: vi.fn(),
    setSampledPosition: vi.fn(),
    onScrubComplete: vi.fn(),
    onScrubCancel: vi.fn(),
  };
  const gestures = createScrubGestures(() => ({ ...owner, duration: 30 }));
  gestures.onTap({ x: 5, width: 0 });
  gestures.onDrag({ x: -5, width: 100 });
  gestures.onRelease({ x: 140, width: 100 });
  gestures.onFinish();
  gestures.onDrag({ x: 50, width: 100 });
  gestures.onFinish();
  expect(owner.setDragPosition.mock.calls.flat()).toEqual([0, null, 15, null]);
  expect(owner.onScrubComplete.mock.calls).toEqual([[30]]);
  expect(owner.onScrubCancel).toHaveBeenCalledOnce();
});

// A "portrait" folder outweighs the landscape size in the name; otherwise a size taller than wide,
// such as 272x1480, picks the portrait one. The query and extension survive. Without a size or a
// known folder the result is null.
it.each([
  ['/vexora-vap-video-assets-1/thumb-480x272.jpg?v=2', '/vexora-vap-video-assets-1/thumb-80x45.jpg?v=2'],
  ['/clip-media-assets/portrait/thumb-480x272.jpg', '/clip-media-assets/portrait/thumb-45x80.jpg'],
  ['/clip-media-assets/thumb-272x1480.png', '/clip-media-assets/thumb-45x80.png'],
  ['/clip-media-assets/thumb.png', null],
  ['/elsewhere/thumb-480x272.jpg', null],
])('blurThumbnailUrl: %s', (url, expected) => {
  expect(blurThumbnailUrl(url, { portrait: '45x80', landscape: '80x45' })).toBe(expected);
});
