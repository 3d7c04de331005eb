/*
 * Exercises the feed's focus, autoplay and sleep rules, mostly through hooks rendered in small
 * wrappers. Time is faked throughout, so timers fire only when a test advances them. The shared
 * rows helper lays out the geometry that the focus and pinning tests scroll over, and run sets up
 * a flag source and a controller for the experiment tests. The experiment's enrolment and arm are
 * module state that survives a render, which is why one test resets them between its renders.
 */
import { act, render, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { FeedAutoplayExperimentController } from '#app/host';
import { createListeners, createManualLifecycle, lifecycle, setDevFlagOverrides } from '#app/platform';
import { useSleepTimer } from '#app/player';
import { createTestFlags, createTestPlatform, TestProviders } from '#test/kit';
import {
  __resetFeedAutoplayEnrollment,
  __resetFeedAutoplaySessionArm,
  ActiveCardProvider,
  createActiveCardStore,
  createPlayerMountSpeedGate,
  createTapPinnedFocus,
  FEED_AUTOPLAY_MAX_MEMORY_FLAG,
  FEED_DISABLE_AUTOPLAY_FLAG,
  FeedAutoplayExperimentProvider,
  FeedAutoplayProvider,
  FeedSleep,
  type FocusGeometry,
  isVideoBoxOnScreen,
  resolveActiveCardByFocusLine,
  useActiveCardStoreApi,
  useFeedAutoplayDisabled,
  useFeedRowRole,
  useFirstMountLatch,
  useTapPinnedFocus,
  useTapToPlay,
} from '.';

beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }));

// Rows of 300 whose video takes the upper 200; the line is at 0.4 of 1000 below the chrome.
const rows = (count: number): FocusGeometry => ({
  rowOffsets: Array.from({ length: count }, (_, index) => index * 300),
  videoHeights: Array.from({ length: count }, () => 200),
  scrollY: 0,
  viewportHeight: 1000,
});

// Video centres lie at 100, 400, 700 and so on, and without an inset the line is at scrollY + 400.
// At scrollY 150 it is at 550, 150 from rows 1 and 2, and the upper wins. An inset of 260 puts it
// at 260 + 740 * 0.4 = 556, nearer to 700. At 130 row 2 is 170 away against 130, just within the
// 40; at 129 it is 171 against 129, 42 more, and loses.
it.each<[string, Partial<Parameters<typeof resolveActiveCardByFocusLine>[0]>, number]>([
  ['the nearest to the line', {}, 1],
  ['further down', { scrollY: 3000 }, 11],
  ['the upper one of two as near', { scrollY: 150 }, 1],
  ['below the chrome', { visibleTopInset: 260 }, 2],
  ['the current one while it is 40 farther at most', { scrollY: 130, currentIndex: 2 }, 2],
  ['not the current one beyond that', { scrollY: 129, currentIndex: 2 }, 1],
  ['not the current one out of sight', { scrollY: 1000, currentIndex: 1 }, 4],
  ['none without videos', { videoHeights: [] }, -1],
  ['none before there is room', { viewportHeight: 0 }, -1],
  ['none but laid out rows', { rowOffsets: [0, undefined, undefined, 900] }, 0],
])('resolveActiveCardByFocusLine chooses the active card: %s', (_, change, expected) => {
  expect(resolveActiveCardByFocusLine({ ...rows(30), ...change })).toBe(expected);
});

it('FeedAutoplayProvider reads the viewer’s choice again when the app returns', () => {
  const phone = createManualLifecycle();
  lifecycle.install(phone);
  let isOff = false;
  // subscribe never reports anything, so only the new read on return can reveal the change.
  const controller = { getDisableAutoplay: () => isOff, subscribe: () => ({ remove() {} }) };
  const { result } = renderHook(useFeedAutoplayDisabled, {
    wrapper: ({ children }) => (
      <FeedAutoplayProvider disableAutoplay={false} controller={controller}>
        {children}
      </FeedAutoplayProvider>
    ),
  });
  act(() => phone.moveTo('background'));
  isOff = true;
  act(() => phone.moveTo('active'));
  expect(result.current).toBe(true);
});

it('isVideoBoxOnScreen counts a video that is partly visible below the chrome', () => {
  const box = { rowOffset: 100, videoHeight: 200, viewportHeight: 500, visibleTopInset: 50 };
  // The video spans 100 to 300. Its top meets the lower edge at scrollY -400 and its bottom meets
  // the chrome at 250, and touching an edge doesn't count as seen.
  const seen = [-400, -399, 249, 250].map((scrollY) => isVideoBoxOnScreen({ ...box, scrollY }));
  expect(seen).toEqual([false, true, true, false]);
});

it('createTapPinnedFocus keeps a tapped card active while its video can be seen, wherever its row goes', () => {
  const pin = createTapPinnedFocus();
  const rowsRef = { current: ['a', 'b', 'c', 'd'] };
  const activeIndexRef = { current: 0 };
  const focusRow = vi.fn((index: number) => {
    activeIndexRef.current = index;
  });
  const onTapKeepsFocus = vi.fn();
  const options = {
    pin,
    rowIdAtIndex: (all: readonly string[], index: number) => all[index],
    rowsRef,
    activeIndexRef,
    focusRow,
    onTapKeepsFocus,
  };
  const { result, rerender } = renderHook(useTapPinnedFocus<string>, {
    initialProps: { ...options, enabled: true },
  });
  const { playTappedCard, holdFocus } = result.current;
  expect(holdFocus(rows(4))).toBe(false);
  // Row 2 isn't active at the first tap, so focus moves there; at the second it already is, and
  // onTapKeepsFocus gets the row's id instead.
  playTappedCard(2);
  playTappedCard(2);
  expect([focusRow.mock.calls, onTapKeepsFocus.mock.calls]).toEqual([[[2]], [['c']]]);
  // A new first row moves 'c' from index 2 to 3, and the pin follows the id, not the index.
  rowsRef.current = ['new', ...rowsRef.current];
  expect(holdFocus(rows(5))).toBe(true);
  expect(activeIndexRef.current).toBe(3);
  // The video of row 3 spans 900 to 1100, so at 1100 it has just left. That ends the pin for good:
  // scrolling back doesn't restore it.
  expect(holdFocus({ ...rows(5), scrollY: 1100 })).toBe(false);
  expect(holdFocus(rows(5))).toBe(false);
  playTappedCard(1);
  rerender({ ...options, enabled: false });
  expect(pin.isPinned()).toBe(false);
});

it('useFeedRowRole re-renders only when the role changes', () => {
  let renders = 0;
  const { result } = renderHook(
    () => {
      renders++;
      const store = useActiveCardStoreApi();
      return { store, roles: [useFeedRowRole(0, 1), useFeedRowRole(1, 1), useFeedRowRole(1, 2)] };
    },
    {
      wrapper: ({ children }: { children?: ReactNode }) => (
        <ActiveCardProvider>{children}</ActiveCardProvider>
      ),
    },
  );
  const { store } = result.current;
  expect(result.current.roles).toEqual([
    { active: true, preMount: false, mountEligible: true },
    { active: false, preMount: true, mountEligible: false },
    { active: false, preMount: false, mountEligible: false },
  ]);
  // Moving to row 7 takes the roles of rows 0 and 1 away, which is the second render. From then on
  // none of the three roles is active, so neither mountEligible nor row 8 changes a field.
  act(() => store.getState().setActiveIndex(7));
  act(() => store.getState().setMountEligible(false));
  act(() => store.getState().setActiveIndex(8));
  expect(renders).toBe(2);
});

it('createPlayerMountSpeedGate lets players mount once the feed has slowed down', () => {
  const store = createActiveCardStore();
  const gate = createPlayerMountSpeedGate(store);
  let offset = 0;
  let time = 0;
  // The clock and the frame times advance together by 20 ms a step, so a step of 50 is 2.5 px/ms.
  const scroll = (by: number, times: number) => {
    for (let count = 0; count < times; count++) {
      vi.advanceTimersByTime(20);
      offset += by;
      time += 20;
      gate.onScrollFrame(offset, time);
    }
    return store.getState().mountEligible;
  };
  expect(scroll(50, 1)).toBe(true);
  expect(scroll(50, 30)).toBe(false);
  // With no further frames the gate opens by a timer, 120 ms after the last one.
  vi.advanceTimersByTime(119);
  expect(store.getState().mountEligible).toBe(false);
  vi.advanceTimersByTime(1);
  expect(store.getState().mountEligible).toBe(true);

  // Steps of 36 still close the gate, and reopenIfAtRest leaves it closed because the feed is
  // still moving.
  expect(scroll(36, 2)).toBe(false);
  gate.reopenIfAtRest();
  // Slow since the sample before the first slow step.
  expect(scroll(20, 6)).toBe(false);
  expect(scroll(20, 1)).toBe(true);

  expect(scroll(50, 1)).toBe(false);
  // A last step of 1 counts as rest, so the gate can open without the wait.
  scroll(1, 1);
  gate.reopenIfAtRest();
  expect(store.getState().mountEligible).toBe(true);
  scroll(50, 2);
  // Disposing has to leave players allowed and no timer pending.
  gate.dispose();
  expect([store.getState().mountEligible, vi.getTimerCount()]).toEqual([true, 0]);
});

describe('the autoplay experiment', () => {
  function run({ memoryGb = 4, setting = 'on' } = {}) {
    const listeners = createListeners();
    const overrides = createListeners<[boolean]>();
    const values: Record<string, unknown> = {
      [FEED_DISABLE_AUTOPLAY_FLAG]: true,
      [FEED_AUTOPLAY_MAX_MEMORY_FLAG]: 4,
    };
    // Starts as a config that is still loading; configure later changes this same object, which
    // getActiveConfigInfo hands out.
    const config = { env: 'test', source: 'none', startupPending: true as true | undefined };
    const { platform } = createTestPlatform();
    platform.flags = {
      ...createTestFlags(values),
      subscribe: (listener) => listeners.add(listener),
      getActiveConfigInfo: () => config as never,
    };
    const setTreatment = vi.fn();
    const controller = {
      getAutoplaySetting: () => setting,
      getOverridden: () => false,
      getDeviceMemoryGb: () => memoryGb,
      setTreatment,
      subscribe: overrides.add,
      isStub: false,
    } as FeedAutoplayExperimentController;
    const { result } = renderHook(useFeedAutoplayDisabled, {
      wrapper: ({ children }: { children?: ReactNode }) => (
        <TestProviders platform={platform}>
          <FeedAutoplayExperimentProvider experimentController={controller}>
            {children}
          </FeedAutoplayExperimentProvider>
        </TestProviders>
      ),
    });
    const configure = (flag: boolean) =>
      act(() => {
        values[FEED_DISABLE_AUTOPLAY_FLAG] = flag;
        Object.assign(config, { source: 'network', startupPending: undefined });
        listeners.notify();
      });
    return { result, configure, setTreatment, override: () => act(() => overrides.notify(true)) };
  }

  it('keeps autoplay off until the treatment is decided, and never turns it off again', () => {
    const { result, configure, setTreatment } = run();
    expect([result.current, setTreatment.mock.calls]).toEqual([true, []]);
    configure(true);
    expect([result.current, setTreatment.mock.calls]).toEqual([true, [[true]]]);
    // Turning the flag off moves the session to control, which is final, so turning it on again
    // changes nothing and isn't reported.
    configure(false);
    configure(true);
    expect([result.current, setTreatment.mock.calls]).toEqual([false, [[true], [false]]]);
  });

  it('leaves autoplay on for devices with enough memory, and for viewers who have chosen', () => {
    // 5 GB is over the cutoff of 4, while the default of 4 GB is not.
    const large = run({ memoryGb: 5 });
    large.configure(true);
    expect(large.result.current).toBe(false);
    __resetFeedAutoplaySessionArm();
    const small = run();
    small.configure(true);
    expect(small.result.current).toBe(true);
    small.override();
    expect(small.result.current).toBe(false);
    __resetFeedAutoplayEnrollment();
    expect(run({ setting: 'wifi_only' }).result.current).toBe(false);
  });

  it('applies a developer override, and makes no assignment meanwhile', () => {
    const { result, configure } = run();
    act(() => setDevFlagOverrides({ [FEED_DISABLE_AUTOPLAY_FLAG]: false }));
    configure(true);
    expect(result.current).toBe(false);
    // Had control been recorded under the override it would be final, and autoplay would stay on
    // here.
    act(() => setDevFlagOverrides({}));
    expect(result.current).toBe(true);
  });
});

it('useFirstMountLatch turns true once both conditions hold, and resets with the epoch', () => {
  const { result, rerender } = renderHook(
    ([epoch, first, second]: [number, boolean, boolean]) => useFirstMountLatch(epoch, first, second),
    { initialProps: [1, true, false] },
  );
  const seen = [result.current];
  for (const next of [
    [1, true, true],
    [1, false, false],
    [2, true, false],
    [2, true, true],
  ] as const) {
    rerender([...next]);
    seen.push(result.current);
  }
  expect(seen).toEqual([false, true, true, false, true]);
});

it('the sleep timer stops autoplay and tapped cards, until the viewer taps one or comes back to the feed', () => {
  const { result } = renderHook(() => ({ isOff: useFeedAutoplayDisabled(), tap: useTapToPlay(true) }));
  // A tapped card plays even with autoplay off, so either one counts.
  const isPlaying = () => result.current.tap[0] || !result.current.isOff;
  const fallAsleep = () => {
    act(() => useSleepTimer.setState({ endsAt: Date.now() + 900_000 }));
    act(() => vi.advanceTimersByTime(900_000));
    return isPlaying();
  };
  const feed = render(<FeedSleep />);
  act(() => result.current.tap[1]());
  expect(fallAsleep()).toBe(false);
  // The tap wakes the whole feed, so autoplay is back on as well.
  act(() => result.current.tap[1]());
  expect([isPlaying(), result.current.isOff]).toEqual([true, false]);
  expect(fallAsleep()).toBe(false);
  // Unmounting FeedSleep wakes the feed, and without it the end of the timer no longer stops
  // playback.
  feed.unmount();
  expect(isPlaying()).toBe(true);
  expect(fallAsleep()).toBe(true);
});
