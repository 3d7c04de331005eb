/*
 * Drives the feed's sound components, the review check and the survey timer against a fake host
 * and a lifecycle that the tests move by hand. `mountSound` renders `FeedSoundSync`, logs the
 * host's audio calls in `calls` and returns `run`, which plays named steps such as a volume change
 * or a hidden feed. The table looks only at the mute state left at the end, while the tests after
 * it look at the order or number of host calls. The last two groups need no sound and test their
 * function or hook directly.
 */
import { act, render, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { HOST_EVENTS } from '#app/host';
import { createManualLifecycle, lifecycle } from '#app/platform';
import { useReportMiniPlayerSound } from '#app/theatre-session/entry';
import { installFakeHost } from '#test/kit';
import { FeedSoundSync } from './feed-sound';
import { isFeedMuted, setFeedMuted } from './mute';
import { evaluateStoreReviewEligibility } from './store-review';
import { useHomeFeedSprigTimer } from './survey-timer';

/**
 * Waits for one timer turn inside `act`, so that promise chains already under way, such as the
 * first volume read, finish and their updates are rendered before a check.
 */
const settle = () => act(() => new Promise<void>((resolve) => setTimeout(resolve)));

/**
 * Replaced before each test, so that a test which leaves the app inactive or in the background
 * can't affect the next.
 */
let app: ReturnType<typeof createManualLifecycle>;
beforeEach(() => {
  app = createManualLifecycle();
  lifecycle.install(app);
});

/**
 * Starts muted at volume 0.5 unless told otherwise. `failsAtFirst` names the host call whose first
 * attempt rejects.
 */
async function mountSound({ isMuted = true, volume = 0.5, mutesByDefault = false, failsAtFirst = '' } = {}) {
  const calls: string[] = [];
  const call = (name: string) => async () => {
    // Looked up before the name is pushed, so only the first call of that name fails. The failed
    // attempt is still logged.
    const fails = name === failsAtFirst && !calls.includes(name);
    calls.push(name);
    if (fails) throw new Error(`${name} failed`);
  };
  // The fake host's getters read these two variables at call time, so a step can change the host's
  // state after it has been installed.
  let pip = 'inactive';
  let isCasting = false;
  const host = installFakeHost({
    VexoraSystemVolume: { getVolume: async () => volume },
    VexoraPictureInPicture: { getState: () => pip, setPaused: call('pause window') },
    VexoraCast: {
      getState: () => (isCasting ? 'connected' : 'notConnected'),
      getRoute: () => 'receiver',
      isCastPlaying: () => isCasting,
    },
    VexoraRNFeedMute: { getMuteFeedByDefault: () => mutesByDefault },
    VexoraRNFeedCoordinator: {},
    VexoraRNFeedAudioSession: {
      startMainAudio: call('start'),
      stopAudio: call('stop'),
      unmuteMainAudio: call('unmute'),
      muteMainAudio: call('mute'),
    },
  });
  // Written before the render, so that the effects at mount already meet the starting state.
  setFeedMuted(isMuted);
  const view = render(<FeedSoundSync feedVisible />);
  await settle();
  const actions = {
    volume: (level: number) => host.emit(HOST_EVENTS.systemVolume, { volume: level }),
    output: (level: number) => host.emit(HOST_EVENTS.volumeOutputChanged, { volume: level }),
    host: (change: object) => host.emit(HOST_EVENTS.feedVideoState, change),
    byDefault: (muted: boolean) => host.emit(HOST_EVENTS.muteFeedByDefault, { muted }),
    // The state changes before the event goes out, because a listener may ask `getState` again and
    // must get the new answer.
    pip(state: string) {
      pip = state;
      host.emit(HOST_EVENTS.pictureInPicture, { state });
    },
    pipPlays: () => host.emit(HOST_EVENTS.detachedPlayback, { state: 'playing' }),
    visible: (feedVisible: boolean) => view.rerender(<FeedSoundSync feedVisible={feedVisible} />),
    miniPlayer: (isHeard: boolean) => void renderHook(() => useReportMiniPlayerSound(isHeard)),
    // Emits nothing. The change is noticed only when something next asks the host, as a volume
    // step does before it unmutes.
    cast(isOn: boolean) {
      isCasting = isOn;
    },
    mute: setFeedMuted,
    app: app.moveTo,
  };
  // A union of tuples, each a step's name followed by that action's own parameters, so that a step
  // with the wrong argument fails type checking.
  type Step = {
    [Name in keyof typeof actions]: [Name, ...Parameters<(typeof actions)[Name]>];
  }[keyof typeof actions];
  // Each step has its own `act`, so its effects run before the next step. Asynchronous work is
  // awaited only once at the end, which lets a hide and a show follow each other before the host
  // calls have settled.
  async function run(...steps: Step[]) {
    for (const [name, value] of steps) act(() => actions[name](value as never));
    await settle();
  }
  return { calls, run, unmount: view.unmount };
}

type Sound = Awaited<ReturnType<typeof mountSound>>;

// biome-ignore format: a table
it.each<[string, Parameters<typeof mountSound>[0], Parameters<Sound['run']>, boolean]>([
  ['a silent device at mount', { isMuted: false, volume: 0 }, [], true],
  ['lowering the volume', {}, [['volume', 0.4]], true],
  ['a louder output, then lowering the volume', {}, [['output', 0.9], ['volume', 0.8]], true],
  ['a silent output', { isMuted: false }, [['output', 0]], true],
  ['raising it while hidden', {}, [['visible', false], ['volume', 0.9], ['visible', true], ['volume', 0.8]], true],
  ['raising it after the host muted', {}, [['host', { muted: true }], ['volume', 0.6]], true],
  ['raising it once the host plays again', {}, [['host', { muted: true }], ['host', { playing: true }], ['volume', 0.6]], false],
  ['raising it while a window opens', {}, [['pip', 'entering'], ['volume', 0.6]], true],
  ['raising it for the mini player', {}, [['miniPlayer', true], ['volume', 0.6]], true],
  ['raising it beside a silent mini player', {}, [['miniPlayer', false], ['volume', 0.6]], false],
  ['raising it for the television', {}, [['cast', true], ['volume', 0.6]], true],
  ['the window playing again', {}, [['pip', 'active'], ['mute', false], ['pipPlays']], true],
  ['mute by default at mount', { isMuted: false, mutesByDefault: true }, [], true],
  ['a return from the background', { mutesByDefault: true }, [['mute', false], ['app', 'background'], ['app', 'active']], true],
  ['a system dialog', { mutesByDefault: true }, [['mute', false], ['app', 'inactive'], ['app', 'active']], false],
  ['turning mute by default off', { mutesByDefault: true }, [['byDefault', false]], false],
  ['turning it off beside the mini player', { mutesByDefault: true }, [['miniPlayer', true], ['byDefault', false]], true],
  ['a repeated default', {}, [['byDefault', false]], true],
])('FeedSoundSync: after %s', async (_title, start, steps, isMuted) => {
  // The volume rows depend on the last level seen. An output at 0.9 followed by 0.8 is a fall,
  // although 0.8 is above the initial 0.5, so the feed stays muted. The same holds for 0.9 reached
  // while the feed is hidden.
  const { run } = await mountSound(start);
  await run(...steps);
  expect(isFeedMuted()).toBe(isMuted);
});

it('FeedHostAudioSync calls the audio session in order, also through a quick hide and show', async () => {
  // The first `start` belongs to the mount, while still muted. Hiding gives `stop`, and showing
  // gives `start` and `unmute` again, because a new session has to be told that the feed has
  // sound. The last `stop` comes from the unmount.
  const { calls, run, unmount } = await mountSound();
  await run(['mute', false], ['visible', false], ['visible', true], ['mute', true]);
  unmount();
  await settle();
  expect(calls).toEqual(['start', 'unmute', 'stop', 'start', 'unmute', 'mute', 'stop']);
});

it('FeedHostAudioSync starts a session that has failed to start when the viewer unmutes the feed', async () => {
  const { calls, run } = await mountSound({ failsAtFirst: 'start' });
  // The first `start` in the list is the failed one at mount. Unmuting brings the second, and
  // `unmute` follows only after that.
  await run(['mute', false], ['visible', false], ['visible', true]);
  expect(calls).toEqual(['start', 'start', 'unmute', 'stop', 'start', 'unmute']);
});

it('FeedOsPipAudioSync pauses the window once, and again after it has resumed', async () => {
  const { calls, run } = await mountSound();
  const pauses = () => calls.filter((name) => name === 'pause window').length;
  // The window becomes active while the feed is muted, so nothing is paused yet. The first unmute
  // pauses it, and the second finds it already paused by the feed, which leaves the count at 1.
  await run(['pip', 'active'], ['mute', false], ['mute', true], ['mute', false]);
  expect(pauses()).toBe(1);
  // The window plays while the feed is muted, which clears the note that the feed paused it. The
  // next unmute therefore pauses it a second time.
  await run(['mute', true], ['pipPlays'], ['mute', false]);
  expect(pauses()).toBe(2);
});

const DAY = 86_400_000;

// The rows sit on both sides of each limit: 39 and 40 minutes, 89 and 90 days. At -3 days the last
// request lies ahead of the clock, and it still counts as within the cooldown. An undefined reason
// means eligible.
it.each([
  ['android', 39, null, '1', 'below_threshold'],
  ['android', 40, null, '1', undefined],
  ['ios', 15, null, '1', undefined],
  ['ios', 15, 89, '1', 'within_cooldown'],
  ['ios', 15, -3, '1', 'within_cooldown'],
  ['ios', 15, 90, '2', 'requested_this_build'],
  ['ios', 15, 90, '1', undefined],
])(
  'evaluateStoreReviewEligibility on %s after %i minutes, asked %s days ago in build %s: %s',
  (platform, minutesWatched, days, build, reason) => {
    const nowMs = 1000 * DAY;
    // A `null` number of days passes through `&&` unchanged and stands for a viewer without an
    // earlier date.
    const state = {
      minutesWatched,
      lastRequestedBuild: build,
      lastDismissedAtMs: days && nowMs - days * DAY,
    };
    // `toEqual` ignores undefined properties, so an eligible result without a `reason` key
    // matches.
    expect(evaluateStoreReviewEligibility(state, { platform, appBuild: '2', nowMs })).toEqual({
      eligible: !reason,
      reason,
    });
  },
);

it('useHomeFeedSprigTimer needs five seconds without a break, and fires once', () => {
  vi.useFakeTimers();
  const trackEventForSurvey = vi.fn();
  installFakeHost({ VexoraRNSprig: { trackEventForSurvey } });
  const { rerender } = renderHook(useHomeFeedSprigTimer, { initialProps: true });
  vi.advanceTimersByTime(4000);
  // Two separate `act` calls, so that the hook renders as inactive in between and clears its
  // timer. The 4000 ms already counted are lost, and the survey is due 5000 ms after the return:
  // not at 4999, but one later.
  act(() => app.moveTo('inactive'));
  act(() => app.moveTo('active'));
  vi.advanceTimersByTime(4999);
  expect(trackEventForSurvey).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  // Leaving and coming back would start a new timer if the hook didn't remember that it has fired.
  rerender(false);
  rerender(true);
  vi.advanceTimersByTime(10_000);
  expect(trackEventForSurvey.mock.calls).toEqual([['qv_home_5', {}]]);
});
