/*
 * Renders the real player on a fake host view and plays the engine's part by hand. The fake view
 * records its props at each render, so a test calls a handler from the latest props as the engine
 * would, then checks the caller's callbacks, the next props or the commands in `dispatch`. Token
 * requests stay open until `answerToken` settles them, and retries wait for the fake clock, so a
 * test decides the order in which things happen.
 */
import { act, render } from '@testing-library/react';
import { useImperativeHandle } from 'react';
import { Platform } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { type HostViewImplementation, registerHostView } from '#app/host';
import { createManualLifecycle, lifecycle } from '#app/platform';
import { acquirePreloadSession, peekPreloadSession } from '../address';
import { adState } from '../ads';
import { CardVideo } from './card-video';
import type { PlayerContent } from './content';
import {
  NATIVE_COMPONENT_NAME,
  type PlaybackState,
  type PlayerViewHandlers,
  type PlayerViewSource,
} from './native-view';
import type { PlayerAPI } from './player-api';
import { VideoPlayer, type VideoPlayerProps } from './video-player';

/** The mounted views with their latest props. */
const views: (PlayerViewSource & Required<PlayerViewHandlers>)[] = [];
/**
 * Receives each command for a view as its name and a list of arguments, such as 'seek' and [7].
 * All the views share it.
 */
const dispatch = vi.fn();
let renders = 0;

/**
 * Counts a render and keeps its props. A test can thus tell an event that only calls a handler
 * from one that renders the player again.
 */
const FakeView: HostViewImplementation = ({ ref, ...props }) => {
  useImperativeHandle(ref, () => ({ dispatch }), []);
  renders++;
  views.push(props as never);
  return null;
};
/**
 * With two players mounted, this is the one that rendered last, so a test that needs the other
 * must keep its props beforehand.
 */
const view = () => views.at(-1) as (typeof views)[number];

const token = { value: '{}', signature: 'sig' };
const live = (channelLogin: string, more = {}): PlayerContent => ({
  type: 'live',
  channelLogin,
  accessToken: token,
  ...more,
});
const networkError = { isAuth: false, isNetwork: true, message: 'lost', code: 0 };
const authError = { isAuth: true, isNetwork: false, message: 'refused', code: 403 };

/**
 * One resolver for each token request, in the order of the requests. They can be answered in
 * another order.
 */
let answers: ((response: object) => void)[] = [];
/**
 * Answers the request at index `at`. An empty signature gives a null token, which the player
 * reports as an offline channel. Without a request at that index, nothing happens.
 */
async function answerToken(at: number, signature = 'fresh'): Promise<void> {
  // The request is sent shortly after the render.
  await act(async () => {});
  const streamPlaybackAccessToken = signature ? { value: '{}', signature } : null;
  const answer = { ok: true, json: async () => ({ data: { streamPlaybackAccessToken } }) };
  await act(async () => answers[at]?.(answer));
}

beforeEach(() => {
  vi.useFakeTimers({ now: 1_700_000_000_000 });
  registerHostView(NATIVE_COMPONENT_NAME, FakeView);
  vi.stubGlobal('fetch', () => new Promise((resolve) => answers.push(resolve)));
});
// The array is emptied in place, because the fake view and `view` share it. Open requests are
// dropped too, so that the indexes of the next test begin at 0.
afterEach(() => {
  vi.unstubAllGlobals();
  dispatch.mockClear();
  views.length = 0;
  answers = [];
  renders = 0;
});

function show(props: VideoPlayerProps) {
  const shown = render(<VideoPlayer {...props} />);
  return {
    ...shown,
    // Changes are laid over the props of the first render, not over those of an earlier change.
    change: (changes: Partial<VideoPlayerProps>) => shown.rerender(<VideoPlayer {...props} {...changes} />),
  };
}

it('VideoPlayer plays at once with an existing token; muting doesn’t reload, progress doesn’t re-render', () => {
  const onProgress = vi.fn();
  const content = live('mira');
  const { change } = show({ content, onProgress, behaviors: { muted: false } });
  const { sourceUrl, playbackKey } = view();
  expect(sourceUrl).toContain('/api/channel/hls/mira.m3u8');
  expect(answers).toHaveLength(0);
  change({ behaviors: { muted: true }, onProgress });
  expect(view()).toMatchObject({ sourceUrl, playbackKey, muted: true });
  const before = renders;
  // With a duration of 0 the playhead believes a report as long as no seek is under way, so this
  // one is passed on.
  act(() => view().onProgress({ position: 1, duration: 0 }));
  expect(onProgress).toHaveBeenCalledWith({ position: 1, duration: 0 });
  expect(renders).toBe(before);
});

it('VideoPlayer ignores the response for a channel that was left', async () => {
  const { change } = show({ content: live('mira', { accessToken: undefined }) });
  expect(view().sourceUrl).toBeUndefined();
  change({ content: live('orla', { accessToken: undefined }) });
  // The second channel's request is answered first. The older answer then arrives last and would
  // replace the address, had the change of content not marked its request as unwanted.
  await answerToken(1, 'new');
  await answerToken(0, 'old');
  expect(view().sourceUrl).toMatch(/orla\.m3u8.*sig=new/);
});

it('VideoPlayer asks for a fresh token once until the content plays, and never for a plain address', async () => {
  const onPlaybackError = vi.fn();
  show({ content: live('mira'), onPlaybackError });
  const willRetry = () => onPlaybackError.mock.lastCall?.[0].willRetry;
  act(() => view().onPlayerError(authError));
  expect(willRetry()).toBe(true);
  // A refused token doesn't change the playback key at once. The new key comes together with the
  // new address, when the request is settled.
  const { playbackKey } = view();
  await answerToken(0);
  expect(view().sourceUrl).toContain('sig=fresh');
  expect(view().playbackKey).not.toBe(playbackKey);
  // The renewed load has another key than the one that was refused, so this is a second refusal
  // without playback between, and ends the retries. A second error from the refused load itself
  // would still answer true.
  act(() => view().onPlayerError(authError));
  expect(onPlaybackError.mock.lastCall?.[0]).toMatchObject({ reason: 'unauthorized', willRetry: false });
  // Playing clears the refusal, which allows one more renewal.
  act(() => view().onPlaybackStateChanged({ state: 'playing' }));
  act(() => view().onPlayerError(authError));
  expect(willRetry()).toBe(true);

  // Paused, the next load only shows a picture.
  await answerToken(1);
  act(() => view().onFirstFrame(undefined));
  act(() => view().onPlayerError(authError));
  expect(willRetry()).toBe(true);

  show({ content: { type: 'url', url: '/clip.mp4?token=1' }, onPlaybackError });
  expect(view().sourceUrl).toBe('/clip.mp4?token=1');
  // A plain address has no token to renew, so the first refusal is final.
  act(() => view().onPlayerError(authError));
  expect(willRetry()).toBe(false);
});

it('VideoPlayer retries a preview three times, and the main player five times a minute', () => {
  const onPlaybackError = vi.fn();
  // Fails each load until the player gives up, and returns the number of the load at which it
  // does. Three retries therefore give 4, and five give 6.
  const failures = (ownsPlayback: boolean) => {
    show({ content: live('mira'), onPlaybackError, ownsPlayback });
    const keys = new Set([view().playbackKey]);
    for (let loads = 1; loads <= 20; loads++) {
      act(() => view().onPlayerError(networkError));
      // The same load fails twice, which must use up only one retry.
      act(() => view().onPlayerError(networkError));
      if (!onPlaybackError.mock.lastCall?.[0].willRetry) return loads;
      // 8000 ms is the cap of the backoff. The main player's five retries are planned at 0, 8, 16,
      // 24 and 32 seconds; the sixth failure comes at 40, when all five are still within the
      // window of 60 seconds.
      act(() => vi.advanceTimersByTime(8000));
      keys.add(view().playbackKey);
      // Each round must bring exactly one new load: after the first there are two keys.
      expect(keys.size).toBe(loads + 1);
    }
    return Number.POSITIVE_INFINITY;
  };
  expect(failures(false)).toBe(4);
  expect(failures(true)).toBe(6);
});

it('VideoPlayer goes on where a clip was when it loads again by itself, in the engine’s new play session', () => {
  const onPlaySessionId = vi.fn();
  show({ content: { type: 'url', url: '/clip.mp4' }, onPlaySessionId });
  act(() => view().onProgress({ position: 7, duration: 30 }));
  const { playbackKey } = view();
  act(() => view().onPlayerError(networkError));
  // The first retry has no delay, but it still goes through a timer, which has to run.
  act(() => vi.advanceTimersByTime(0));
  expect(view().playbackKey).not.toBe(playbackKey);
  // The first frame makes the load ready, and only then is the seek to the kept position sent.
  act(() => view().onFirstFrame(undefined));
  expect(dispatch.mock.calls).toEqual([['seek', [7]]]);
  const event = { name: 'video_init', properties: {}, occurredAtMs: 0, nativeKavelEnabled: false };
  const reload = { ...event, playSessionId: 'again', playSessionOrigin: 'reload' };
  // The event comes twice, but an id that has already been told is not told again.
  for (const each of [reload, reload]) act(() => view().onAnalyticsEvent(each));
  expect(onPlaySessionId.mock.calls).toEqual([[view().playSessionId], ['again']]);
});

it('VideoPlayer goes on where a video was heard in the background, though Android’s view loads it anew on the return', () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  const app = createManualLifecycle();
  lifecycle.install(app);
  show({ content: { type: 'url', url: 'https://videos.example/7.m3u8' } });
  const playTo = (position: number) => view().onProgress({ position, duration: 7680 });
  playTo(60);
  act(() => app.moveTo('background'));
  act(() => view().onPlayerError(networkError));
  // Runs the planned reload while the app is in the background. The playhead begins a load with 60
  // as its target, and waits for the app's return to begin it once more.
  act(() => void vi.runAllTimers());
  // The view hasn't got the reload, and goes on by itself.
  for (const position of [61, 62, 3000]) playTo(position);
  // The return begins the load again for the playhead, now with 3000 as the target. Without this,
  // it would pass for ready and send no seek.
  act(() => app.moveTo('active'));
  dispatch.mockClear();
  for (const state of ['loading', 'playing'] as const) act(() => view().onPlaybackStateChanged({ state }));
  expect(dispatch.mock.calls).toContainEqual(['seek', [3000]]);

  // The next return brings no load.
  playTo(3000);
  // The listener for the return removed itself the first time, so the playhead stays ready and
  // "playing" causes no seek.
  for (const state of ['background', 'active'] as const) act(() => app.moveTo(state));
  dispatch.mockClear();
  act(() => view().onPlaybackStateChanged({ state: 'playing' }));
  expect(dispatch).not.toHaveBeenCalled();
});

it('VideoPlayer adopts the play session of a preloaded channel, and ends it once it plays', () => {
  const id = acquirePreloadSession('mira');
  const onPlaySessionId = vi.fn();
  show({ content: live('mira'), onPlaySessionId });
  expect(view().playSessionId).toBe(id);
  expect(onPlaySessionId).toHaveBeenCalledWith(id);
  // Mounting only reads the preloaded id. It is given up when playback starts, so that the next
  // player of the channel gets another.
  expect(peekPreloadSession('mira')).toBe(id);
  act(() => view().onPlaybackStateChanged({ state: 'playing' }));
  expect(peekPreloadSession('mira')).toBeUndefined();
});

it('VideoPlayer says that a channel is offline, or why the service forbids it', async () => {
  const onStreamOffline = vi.fn();
  const onPlaybackError = vi.fn();
  show({ content: live('mira', { accessToken: undefined }), onStreamOffline, onPlaybackError });
  await answerToken(0, '');
  expect(onStreamOffline).toHaveBeenCalledTimes(1);
  expect(onPlaybackError).toHaveBeenCalledWith(
    expect.objectContaining({ reason: 'offline', willRetry: false }),
  );
});

it('VideoPlayer fires state callbacks in the order that callers rely on', () => {
  const calls: unknown[] = [];
  show({
    content: live('mira'),
    onPlaybackStateChanged: (state) => calls.push(state),
    onPlaybackTransition: (transition) => calls.push(transition),
    onPlaying: () => calls.push('on playing'),
  });
  act(() => view().onPlaybackStateChanged({ state: 'playing' }));
  // The view gave no time, so the transition carries NaN. `onPlaying` comes last, after the
  // retries have been confirmed.
  expect(calls).toEqual(['playing', { state: 'playing', occurredAtMs: Number.NaN }, 'on playing']);
});

it('VideoPlayer forwards commands to the view, and drops invalid ones', () => {
  let api: PlayerAPI | undefined;
  const onQualityChange = vi.fn();
  const { unmount } = show({
    content: live('mira'),
    onInit: (given) => (api = given),
    onQualityChange,
  });
  api?.setMuted(true);
  // Only 0, the lowest valid position, gets through. For a live channel the seek goes straight to
  // the view, without waiting for the load to be ready.
  for (const seconds of [-1, Number.NaN, Number.POSITIVE_INFINITY, 0]) api?.seek(seconds);
  expect(dispatch.mock.calls).toEqual([
    ['setMuted', [1]],
    ['seek', [0]],
  ]);
  act(() => view().onSessionData({ backend: 'test', quality: '720p' }));
  expect(api?.getSessionValues().quality).toBe('720p');
  unmount();
  // After unmounting there is no view to command, so `dispatch` stays at two calls, but the caller
  // still learns of the choice.
  api?.setQuality('480p');
  expect(onQualityChange).toHaveBeenCalledWith('480p');
  expect(dispatch).toHaveBeenCalledTimes(2);
});

it('VideoPlayer lets only the player that owns playback say that an ad plays', () => {
  const ad = { text: '{"CLASS":"vexora-stitched-ad","X-TV-VEXORA-AD-AD-SESSION-ID":"a"}' };
  const main = show({ content: live('mira'), ownsPlayback: true });
  // Kept now, because the preview's render will be the latest. The handlers are created once per
  // player, so these stay valid.
  const mainView = view();
  const onAdStarted = vi.fn();
  const preview = show({ content: live('orla'), onAdStarted });
  act(() => view().onTextCue(ad));
  expect(onAdStarted).toHaveBeenCalled();
  expect(adState.getState().playing).toBe(false);
  act(() => mainView.onTextCue(ad));
  expect(adState.getState()).toMatchObject({ playing: true, ad: { adSessionId: 'a' } });
  // The preview never fed the ad state, so removing it leaves the main player's ad alone.
  preview.unmount();
  expect(adState.getState().playing).toBe(true);
  main.unmount();
  expect(adState.getState().playing).toBe(false);
});

it('VideoPlayer abandons an ad when it loads the stream again, until the ad is reported anew', () => {
  const ad = { text: '{"CLASS":"vexora-stitched-ad","X-TV-VEXORA-AD-AD-SESSION-ID":"a"}' };
  const cues: string[] = [];
  const subscription = adState.subscribeCueEvents(({ kind }) => cues.push(kind));
  show({ content: live('mira'), ownsPlayback: true });
  act(() => view().onTextCue(ad));
  act(() => view().onPlayerError(networkError));
  // The failure only plans a reload. The ad goes on until the timer brings a new playback key,
  // which replaces the feed.
  expect(adState.getState().playing).toBe(true);
  act(() => vi.advanceTimersByTime(0));
  expect([adState.getState().playing, cues]).toEqual([false, ['abandoned']]);
  // The new feed accepts the same ad session again, so a reload within an ad doesn't hide the rest
  // of it.
  act(() => view().onTextCue(ad));
  expect(adState.getState().playing).toBe(true);
  subscription.remove();
});

it.each<[what: string, reports: (PlaybackState | 'error')[], ends: string]>([
  ['may not start during a call', ['loading', 'paused'], 'paused'],
  ['begins with a pause', ['loading', 'paused', 'playing'], 'playing'],
  ['has ended', ['playing', 'ended', 'paused'], 'ended'],
  ['fails', ['loading', 'paused', 'error', 'paused'], 'loading'],
])('CardVideo tells that it stands still when its video %s: %j', (_what, reports, ends) => {
  // Each row gives the reports of the view in order, and the state that the caller must be left
  // with. In the second row "playing" replaces the pause; in the third, a pause after the end must
  // not replace "ended".
  const onPlaybackStateChanged = vi.fn();
  render(<CardVideo content={{ type: 'url', url: '/clip.mp4' }} {...{ onPlaybackStateChanged }} />);
  for (const state of reports) {
    act(() =>
      state === 'error' ? view().onPlayerError(authError) : view().onPlaybackStateChanged({ state }),
    );
  }
  // Lets time pass before the check, so that a state told with a delay of up to 6 seconds counts
  // as well.
  act(() => vi.advanceTimersByTime(6000));
  expect(onPlaybackStateChanged.mock.lastCall).toEqual([ends]);
});
