/*
 * Runs the ad hooks on fake timers against a stubbed ad state, and checks what they report, in
 * which order and at which millisecond. `mountFunnel` collects analytics, recorded events, surveys
 * and beacon paths in one log, so a single text shows the order across all channels. The later
 * tests cover the backstop, the countdown, the viewability session and the batching of reports.
 * Time moves only through `pass`, so the limits are tested one millisecond before and exactly at
 * the moment they are due.
 */
import { act, renderHook } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { createManualLifecycle, lifecycle, setViewerIdentity } from '#app/platform';
import { createAdStateStub, NO_AD, type PlayingAd } from '#app/player';
import { createTestPlatform, installFakeHost, renderHookWithProviders } from '#test/kit';
import { useAdReports } from './ad-reports';
import { AD_OVERLAY_FIXES_FLAG, useAdDurationBackstop } from './backstop';
import { useTheatreAdCountdown } from './countdown';
import { useTheatreAdKavelFunnel } from './funnel';
import { useAdViewabilitySession } from './viewability';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.unstubAllGlobals());

/**
 * `act` lets React apply the updates that the timers cause before the next assertion reads them.
 */
const pass = (ms: number) => act(() => void vi.advanceTimersByTime(ms));

/**
 * The default ad has no `minSkipDuration`, so it never reports a skip. Tests that need one pass it
 * in `more`.
 */
const adOf = (adPosition: number, more: Partial<PlayingAd> = {}): PlayingAd => ({
  adSessionId: 'pod',
  adPosition,
  rollType: 'midroll',
  remainingSeconds: 30,
  radToken: 'token',
  trackingStartUrls: ['https://ads.example/start'],
  trackingCompleteUrls: ['https://ads.example/complete'],
  pauseTrackingUrls: ['https://ads.example/pause'],
  resumeTrackingUrls: ['https://ads.example/resume'],
  creativeViewTrackingUrls: ['https://ads.example/view'],
  ...more,
});

function mountFunnel(adState = createAdStateStub()) {
  const log: string[] = [];
  const track = vi.fn((event: string) => void log.push(event));
  // Beacons go through `fetch`, so the stub logs the path of each URL, such as `/start`, between
  // the other reports.
  vi.stubGlobal('fetch', async (url: string) => log.push(new URL(url).pathname));
  const hook = renderHook(
    (isPlaying: boolean) =>
      useTheatreAdKavelFunnel({
        adState,
        isPlaying,
        muted: false,
        track,
        recordAdEvent: async ({ eventName }) => log.push(eventName),
        trackSprig: (event) => log.push(`survey ${event}`),
        getPlaySessionId: () => 'play',
        getChannelContext: () => undefined,
      }),
    { initialProps: true },
  );
  return {
    ...hook,
    adState,
    track,
    /** What was reported since the last call. */
    take: () => log.splice(0).join(', '),
    play: (ad: PlayingAd) => adState.setState({ playing: true, ad }),
    reach(...quartiles: number[]) {
      for (const quartile of quartiles) adState.emitCueEvent({ kind: 'quartile', quartile });
    },
  };
}

// The second report of ad 1 and the second quartile 1 must add nothing to the log. Ad 2 then ends
// ad 1 but not the pod, and as it isn't in position 1 it sends no `ad_pod_start`.
it('useTheatreAdKavelFunnel reports each ad once and in order, and the pod at its end', () => {
  const { play, reach, take, adState, track } = mountFunnel();
  play(adOf(1));
  play(adOf(1, { remainingSeconds: 20 }));
  reach(0, 1, 1);
  expect(take()).toBe(
    'ad_client_impression, ad_loudness_normalization, /start, survey ad_pod_start, survey midroll_ad_start, ' +
      'video_ad_impression, ad_client_quartile, video_ad_quartile_complete',
  );
  play(adOf(2, { adFormat: 'standard_audio_ad', minSkipDuration: 5 }));
  expect(take()).toBe(
    '/complete, survey midroll_ad_end, ad_client_impression, ad_loudness_normalization, /start, survey midroll_ad_start',
  );
  reach(1, 2);
  take();
  adState.setState(NO_AD);
  // With no current ad, this late quartile is ignored. The 5000 ms that follow show that the
  // creative view timer stopped with the ad.
  reach(3);
  pass(5000);
  expect(take()).toBe(
    'ad_skipped, /complete, survey midroll_ad_end, ad_pod_complete, audio_ad_pod_complete, survey ad_pod_end',
  );
  // Quartile 2 of 4 was the last one reached, so half of the 30 seconds counts as elapsed.
  expect(track).toHaveBeenCalledWith(
    'ad_skipped',
    expect.objectContaining({ time_elapsed: 15, duration: 30 }),
  );
});

// The view is due after 2000 ms of play: 1500 before the pause and 499 after it make 1999, and the
// next millisecond fires it. The 9000 ms of pause don't count, and a second pause and resume bring
// no second view.
it('useTheatreAdKavelFunnel: a pause fires its beacons and delays the creative view', () => {
  const { play, take, rerender } = mountFunnel();
  play(adOf(1));
  take();
  pass(1500);
  rerender(false);
  pass(9000);
  rerender(true);
  pass(499);
  expect(take()).toBe('/pause, /resume');
  pass(1);
  rerender(false);
  rerender(true);
  pass(9000);
  expect(take()).toBe('/view, /pause, /resume');
});

// The ad has a skip duration, so an end would show as `ad_skipped` too. The cue comes before the
// empty state, which then finds no run to end. Neither wait of 5000 ms may fire the creative view,
// as leaving pauses its timer.
it('useTheatreAdKavelFunnel: an abandoned ad reports no end, and no second start when the player returns to it', () => {
  const { play, take, adState, unmount } = mountFunnel();
  play(adOf(1, { minSkipDuration: 5 }));
  take();
  adState.emitCueEvent({ kind: 'abandoned' });
  adState.setState(NO_AD);
  pass(5000);
  play(adOf(1));
  unmount();
  pass(5000);
  expect(take()).toBe('');
});

// The ad on the other channel has another session id, and so another key. Back at the first ad,
// quartiles 0 and 1 are known and stay silent, and its timer goes on from 1500 ms: 499 more make
// 1999, and one more brings `/view`.
it('useTheatreAdKavelFunnel goes on with an ad that the viewer left with its theatre, also after another channel', () => {
  const first = mountFunnel();
  first.play(adOf(1));
  first.reach(0, 1);
  pass(1500);
  first.unmount();
  const other = mountFunnel();
  other.play(adOf(1, { adSessionId: 'other' }));
  other.unmount();
  const { play, take, reach, adState } = mountFunnel();
  play(adOf(1));
  reach(0, 1);
  pass(499);
  expect(take()).toBe('');
  pass(1);
  adState.setState(NO_AD);
  expect(take()).toBe(
    '/view, /complete, survey midroll_ad_end, ad_pod_complete, video_ad_pod_complete, survey ad_pod_end',
  );
});

it.each([
  { isOn: true, remainingSeconds: 15, expires: true },
  { isOn: false, remainingSeconds: 15, expires: false },
  { isOn: true, remainingSeconds: 0, expires: false },
])('useAdDurationBackstop counts played time only: %j', ({ isOn, remainingSeconds, expires }) => {
  const adState = createAdStateStub();
  adState.setState({ playing: true, ad: adOf(1, { remainingSeconds }) });
  // The hook sees a change of this variable only at the next `rerender`, so the flip at the end of
  // the loop has no effect by itself.
  let playing = true;
  const { rerender } = renderHookWithProviders(() => useAdDurationBackstop(adState, playing), {
    platform: createTestPlatform({ flags: { [AD_OVERLAY_FIXES_FLAG]: isOn } }).platform,
  });
  // The steps are played, paused and played, so 8000 + 9999 = 17999 ms count. One more millisecond
  // makes 18000, where the 15 second ad expires. With the flag off, or without a known length, the
  // ad stays.
  for (const ms of [8000, 10_000, 9999]) {
    rerender();
    pass(ms);
    playing = !playing;
  }
  expect(adState.getState().playing).toBe(true);
  pass(1);
  expect(adState.getState().playing).toBe(!expires);
});

// The first mount counts from 30 down to 20. Five seconds away leave 15, or still 20 if it was
// paused. After 25 seconds away nothing of the 20 would be left, and the count begins at 30 again.
it.each([
  { paused: false, awayMs: 5000, expected: 15 },
  { paused: true, awayMs: 5000, expected: 20 },
  { paused: false, awayMs: 25_000, expected: 30 },
])('useTheatreAdCountdown resumes after a remount: %j', ({ paused, awayMs, expected }) => {
  const mount = () =>
    renderHook((isPaused) => useTheatreAdCountdown(30, 'pod#1', isPaused), { initialProps: false });
  const first = mount();
  for (let second = 0; second < 10; second++) pass(1000);
  first.rerender(paused);
  first.unmount();
  pass(awayMs);
  expect(mount().result.current).toBe(expected);
});

// A length of 0 means not known yet. Once 30 arrives, both this countdown and a second one with
// the same key show 30, since a paused count loses no time.
it('useTheatreAdCountdown starts once the ad’s length is known', () => {
  const count = (seconds: number) =>
    renderHook((s) => useTheatreAdCountdown(s, 'pod#1', true), { initialProps: seconds });
  const { result, rerender } = count(0);
  rerender(30);
  expect([result.current, count(30).result.current]).toEqual([30, 30]);
});

it('useAdViewabilitySession signals each media event once, in order, within its session', () => {
  const log: string[] = [];
  installFakeHost({
    VexoraAdViewability: {
      isMeasurementAvailable: async () => true,
      startSession: () => 'token',
      signalImpression: () => log.push('impression'),
      // An undefined value joins as an empty text and leaves a space at the end, which `trim`
      // removes.
      signalMediaEvent: (_token: string, ...event: unknown[]) => log.push(event.join(' ').trim()),
      signalAdUserInteraction() {},
      finishSession: () => log.push('finish'),
    },
  });
  const adState = createAdStateStub();
  function mount() {
    // Both hooks share one ad state, because the viewability session asks the funnel's map whether
    // an ad was left.
    const funnel = mountFunnel(adState);
    const { rerender, unmount } = renderHook(
      (paused: boolean) => useAdViewabilitySession(adState, { muted: true, paused, isFullSize: true }),
      { initialProps: false },
    );
    function leave(): void {
      funnel.unmount();
      unmount();
    }
    return { rerender, leave };
  }
  const { rerender, leave } = mount();
  adState.setState({ playing: true, ad: adOf(1) });
  for (const quartile of [0, 1, 1, 2]) adState.emitCueEvent({ kind: 'quartile', quartile });
  rerender(true);
  adState.setState(NO_AD);
  // The session has finished by now, so this change signals no `resume`.
  rerender(false);
  expect(log.splice(0).join(', ')).toBe(
    'impression, start 30, volumeChange 0, firstQuartile, midpoint, pause, finish',
  );
  // The player leaves the stream during an ad and comes back to it; then the viewer does.
  adState.setState({ playing: true, ad: adOf(2) });
  adState.emitCueEvent({ kind: 'abandoned' });
  adState.setState(NO_AD);
  adState.setState({ playing: true, ad: adOf(2) });
  // The state still says that ad 2 plays, so the new mount sees it at once. As the ad was left, no
  // second impression follows.
  leave();
  mount();
  expect(log.join(', ')).toBe('impression, finish');
});

it('useAdReports sends the reports of some seconds together, and all that wait when the viewer leaves', () => {
  const app = createManualLifecycle();
  lifecycle.install(app);
  // A fixed random value makes the moment of sending predictable: both reports, made at 0 and 3000
  // ms, go out at 5000.
  vi.spyOn(Math, 'random').mockReturnValue(0.5);
  const sent: string[] = [];
  const { result, rerender, unmount } = renderHook(
    (isPlaying: boolean) => useAdReports<string>(isPlaying, (report) => sent.push(`${report} ${Date.now()}`)),
    { initialProps: true },
  );
  vi.setSystemTime(0);
  // Empties the list first, so the result holds only what `leave` itself sends, with no time
  // passing.
  const sentAfter = (report: string, leave: () => void) => {
    sent.length = 0;
    result.current(report);
    leave();
    return sent.join();
  };
  result.current('impression');
  pass(3000);
  result.current('quarter');
  pass(7000);
  expect(sent).toEqual(['impression 5000', 'quarter 5000']);
  expect(sentAfter('at home screen', () => app.moveTo('background'))).toBe('at home screen 10000');
  expect(sentAfter('paused', () => rerender(false))).toBe('paused 10000');
  setViewerIdentity({ userId: '1' });
  // A report that waits when the viewer changes is dropped, not sent under the new identity.
  expect(sentAfter('of a former viewer', () => setViewerIdentity({ userId: '2' }))).toBe('');
  expect(sentAfter('closed', unmount)).toBe('closed 10000');
});
