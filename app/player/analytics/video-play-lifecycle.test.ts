// @vitest-environment node
import { describe, expect, it, vi } from 'vitest';
import {
  createVideoPlayLifecycleController,
  type EffectivePlayback,
  resolveEffectivePlayback,
  type VideoPlayLifecycleConfig,
} from './video-play-lifecycle';

/**
 * The fake clock starts here, so an event stamped START - 1 lies before the content change made at
 * START and one stamped START lies exactly on it.
 */
const START = 1_000_000;

/**
 * Wraps a real controller in a fake clock, counted session ids and spies. The options are spread
 * last, so a test can replace the default policy or add countedContent.
 */
function watch(options: Partial<VideoPlayLifecycleConfig<{ requestId?: string }>> = {}) {
  let now = START;
  let minted = 0;
  let fallback: (() => void) | undefined;
  // getContinuation returns this same object each time, so a test changes what the controller sees
  // by mutating it.
  const playback: EffectivePlayback = { source: 'local', state: 'playing', adIsPlaying: false };
  const emitVideoPlay = vi.fn();
  const requestSnapshot = vi.fn();
  const reportAnomaly = vi.fn();
  const onPlaySessionIdChanged = vi.fn();
  const controller = createVideoPlayLifecycleController({
    policy: { countMode: 'once', tracksHiddenTime: true },
    nowMs: () => now,
    mintPlaySessionId: () => `minted-${++minted}`,
    getContinuation: () => playback,
    requestSnapshot,
    emitVideoPlay,
    onPlaySessionIdChanged,
    reportAnomaly,
    // The delay is ignored: the callback waits until a test calls fallback(). Cancelling forgets
    // it, so a later fallback() does nothing.
    setTimer(run) {
      fallback = run;
      return { cancel: () => (fallback = undefined) };
    },
    ...options,
  });
  const transition = (state: EffectivePlayback['state']) => {
    // Set before the report, because the controller asks getContinuation again while it handles
    // the transition.
    playback.state = state;
    controller.onPlaybackTransition({ state, occurredAtMs: now }, 'local');
  };
  return {
    controller,
    playback,
    emitVideoPlay,
    requestSnapshot,
    reportAnomaly,
    onPlaySessionIdChanged,
    transition,
    wait: (ms: number) => (now += ms),
    hide: () => controller.onAppBackgrounded(now),
    comeBack: () => controller.onAppForegrounded(now),
    fallback: () => fallback?.(),
    /** The engine's own event: whether it counts. */
    engineView() {
      const decision = controller.resolveSdkVideoPlay();
      // Only a confirmed send marks the view as counted. Without this call the next event of the
      // same load would be sent too.
      if (decision.kind === 'send') controller.noteVideoPlaySent(decision.resume);
      return decision;
    },
  };
}

const kinds = (player: ReturnType<typeof watch>, count = 1) =>
  Array.from({ length: count }, () => player.engineView().kind).join(' ');

describe('createVideoPlayLifecycleController counts', () => {
  it('a load once, and a reload again under the first load’s session', () => {
    const player = watch();
    player.controller.onContentChanged('live:mira:1', 'p1');
    expect(kinds(player, 2)).toBe('send drop');
    // Stamped 1 ms before the content change, so it is taken for an event of earlier content and
    // the count stays as it was.
    player.controller.onEngineReload('p2', START - 1);
    expect(kinds(player)).toBe('drop');
    player.controller.onEngineReload('p2', START);
    expect(kinds(player, 2)).toBe('send drop');
    expect(player.onPlaySessionIdChanged.mock.calls).toEqual([['p2']]);
    expect(player.controller.getOriginalPlaySessionId()).toBe('p1');
  });

  it('content that was counted elsewhere only where every load counts', () => {
    const countedContent = { hasCounted: () => true, markCounted() {} };
    for (const [countMode, expected] of [
      ['once', 'drop'],
      ['unrestricted', 'send'],
    ] as const) {
      const player = watch({ countedContent, policy: { countMode, tracksHiddenTime: false } });
      player.controller.onContentChanged('live:mira:1', 'p1');
      expect(kinds(player)).toBe(expected);
    }
  });

  it('a broadcast whose id comes late as the same, and the next broadcast as another', () => {
    const player = watch();
    player.controller.onContentChanged('live:mira:unresolved', 'p1');
    expect(kinds(player)).toBe('send');
    // The placeholder id gains a real one, so the key is replaced while the count and generation 0
    // stay. Going from 7 to 8 is new content and raises the generation to 1.
    player.controller.onContentChanged('live:mira:7', 'p1');
    expect([kinds(player), player.controller.getState().contentGeneration]).toEqual(['drop', 0]);
    player.controller.onContentChanged('live:mira:8', 'p2');
    expect([kinds(player), player.controller.getState().contentGeneration]).toEqual(['send', 1]);
  });

  it('a repeated report as nothing, unless the screen was entered again', () => {
    const player = watch();
    player.controller.onContentChanged('live:mira:1', 'p1');
    player.engineView();
    player.controller.onContentChanged('live:mira:1', 'p1');
    expect(player.controller.getState().engineLoadGeneration).toBe(1);
    // Re-entry lifts the check for repeats once, so the same key and session id start an uncounted
    // load.
    player.controller.onSurfaceReentered();
    player.controller.onContentChanged('live:mira:1', 'p1');
    expect(kinds(player)).toBe('send');
  });
});

describe('createVideoPlayLifecycleController, after the app was hidden,', () => {
  /** Paused for 90 s behind another app. */
  function paused() {
    const player = watch();
    player.controller.onContentChanged('live:mira:1', 'p1');
    player.engineView();
    player.transition('paused');
    // The view ends here: the app is hidden while playback stands at paused. The pause before it
    // ended nothing, as the app was still visible.
    player.hide();
    player.wait(90_000);
    player.comeBack();
    // Play after the return mints minted-1 and requests a snapshot under resume-minted-1, which is
    // the value kept as request.
    player.transition('playing');
    return { ...player, request: player.requestSnapshot.mock.lastCall?.[0] };
  }

  it('starts a new view with a fresh snapshot when the old view had ended', () => {
    const player = paused();
    player.controller.onAnalyticsSnapshot({ requestId: 'another' });
    expect(player.emitVideoPlay).not.toHaveBeenCalled();
    const snapshot = { requestId: player.request };
    player.controller.onAnalyticsSnapshot(snapshot);
    // The matching snapshot cancelled the timer, so this adds no second event.
    player.fallback();
    expect(player.emitVideoPlay.mock.calls).toEqual([
      [
        expect.objectContaining({
          playSessionId: 'minted-1',
          originalPlaySessionId: 'p1',
          timeSpentHiddenMs: 90_000,
        }),
        snapshot,
      ],
    ]);
    expect(player.controller.getCurrentPlaySessionId()).toBe('minted-1');
    expect(kinds(player)).toBe('drop');
  });

  it('starts the new view without a snapshot when none arrives', () => {
    const player = paused();
    player.fallback();
    expect(player.emitVideoPlay.mock.lastCall?.[1]).toBeUndefined();
    expect(player.reportAnomaly).toHaveBeenCalledWith(
      expect.objectContaining({ reason: 'snapshot-timeout' }),
    );
  });

  it('lets the engine’s own event carry the new view when it is first', () => {
    const player = paused();
    expect(player.engineView()).toMatchObject({ kind: 'send', resume: { playSessionId: 'minted-1' } });
    // The engine event already used up the request, so the late snapshot finds nothing to send.
    player.controller.onAnalyticsSnapshot({ requestId: player.request });
    expect(player.emitVideoPlay).not.toHaveBeenCalled();
  });

  it('waits for the next play when the viewer pauses again', () => {
    const player = paused();
    // The pause cancels the timer and the request but leaves the view ended, so the next play
    // mints again and requests a second snapshot.
    player.transition('paused');
    player.fallback();
    expect(player.emitVideoPlay).not.toHaveBeenCalled();
    player.transition('playing');
    expect(player.requestSnapshot).toHaveBeenCalledTimes(2);
  });

  it.each([
    ['it played on', 'playing', false],
    ['an ad stood still', 'paused', true],
  ] as const)('goes on with the old view when %s', (_name, state, adIsPlaying) => {
    const player = watch();
    player.controller.onContentChanged('live:mira:1', 'p1');
    player.engineView();
    Object.assign(player.playback, { state, adIsPlaying });
    player.hide();
    player.wait(5000);
    player.comeBack();
    player.transition('playing');
    expect(player.requestSnapshot).not.toHaveBeenCalled();
    expect(kinds(player)).toBe('drop');
  });

  it('goes on with the old view when playback was back before the app', () => {
    const player = watch();
    player.controller.onContentChanged('live:mira:1', 'p1');
    player.engineView();
    player.hide();
    // This pause ends the view while the app is hidden, and the play after it, still hidden, takes
    // that back.
    player.transition('paused');
    player.transition('playing');
    player.comeBack();
    expect(kinds(player)).toBe('drop');
  });

  it('omits an impossible hidden time', () => {
    const player = watch();
    player.controller.onContentChanged('live:mira:1', 'p1');
    player.controller.onAppBackgrounded(START);
    // Returning before leaving gives a negative length, so the interval is reported and thrown
    // away.
    player.controller.onAppForegrounded(START - 1);
    expect(player.reportAnomaly).toHaveBeenCalledWith(
      expect.objectContaining({ reason: 'hidden-interval-unusable' }),
    );
    player.controller.onAppBackgrounded(START);
    player.controller.onAppForegrounded(START + 120_000);
    // The clock stands 60,000 ms after the first hiding, yet 120,000 ms were added up. That
    // exceeds 60,000 plus the 1,000 ms slack, so the time is left out and the original session id
    // stays.
    player.wait(60_000);
    expect(player.engineView()).toEqual({ kind: 'send', hiddenAttribution: { originalPlaySessionId: 'p1' } });
  });
});

it('resolveEffectivePlayback follows the screen that the video plays on', () => {
  const local = { state: 'paused', adIsPlaying: false } as const;
  const airplay = { state: 'playing', adIsPlaying: true } as const;
  expect(resolveEffectivePlayback({ pip: local, airplay, local })).toEqual({ source: 'airplay', ...airplay });
  expect(resolveEffectivePlayback({ local })).toEqual({ source: 'local', ...local });
});
