import { act, fireEvent, screen } from '@testing-library/react';
import { type ReactNode, useLayoutEffect } from 'react';
import { expect, it, vi } from 'vitest';
import { noop } from '#app/platform';
import {
  createVideoPlayerTrackingStore,
  type LiveContent,
  type PlaybackError,
  type PlaybackState,
  type PlayerAPI,
  PlayerTrackingStoreProvider,
  type VideoPlayerProps,
} from '#app/player';
import { AuthSession } from '#app/session';
import { feedMuted } from '#app/settings';
import { setStorageValue } from '#app/storage';
import { createTestPlatform, installFakeHost, renderWithProviders } from '#test/kit';
import { obstructCards } from '../../card-kit';
import { type FeedServices, FeedServicesProvider } from '../../context';
import { StreamPlayback, type StreamPlaybackProps } from './stream-playback';

const player = vi.hoisted(() => ({ props: {} as VideoPlayerProps, mounts: 0 }));

vi.mock('../../../../player/view/video-player', async () => {
  const { useEffect } = await import('react');
  return {
    VideoPlayer(props: VideoPlayerProps) {
      player.props = props;
      useEffect(() => void player.mounts++, []);
      return null;
    },
  };
});
vi.mock('../../store', () => ({ useFeedSelector: () => null }));

const CARD = {
  stream: { id: '7' },
  broadcaster: { id: '1', login: 'orla' },
  index: 2,
  isVertical: false,
  isTapped: false,
  impressionId: 'impression',
  onOffline: noop,
  onStopped: noop,
} as StreamPlaybackProps;

let location: string;

/** The feed tells its services of a new tab only after the tab's cards have rendered. */
function OpeningTab({ children }: { children: ReactNode }) {
  useLayoutEffect(() => {
    location = 'home#live_feed';
  }, []);
  return children;
}

function play() {
  player.mounts = 0;
  location = 'home#following_tab';
  const { platform, events, errors } = createTestPlatform();
  const store = createVideoPlayerTrackingStore();
  const reportVideoEnd = vi.fn();
  const services = {
    follows: new Map([['1', true]]),
    getLocation: () => location,
    waits: { onVideoPlaying: noop, onTapToPlay: noop },
    reporter: { reportVideoEnd, reportWatch: noop },
    tracking: { getFeedAttribution: (position: number) => ({ item_position: position }) },
  } as unknown as FeedServices;
  const session = new AuthSession();
  session.setToken('viewer-token');
  const { unmount } = renderWithProviders(
    <PlayerTrackingStoreProvider store={store}>
      <FeedServicesProvider value={services}>
        <OpeningTab>
          <StreamPlayback {...CARD} />
        </OpeningTab>
      </FeedServicesProvider>
    </PlayerTrackingStoreProvider>,
    { platform, session },
  );
  return { events, errors, store, reportVideoEnd, unmount };
}

it('StreamPlayback renews its playback token as the signed-in viewer', async () => {
  play();
  expect(await (player.props.content as LiveContent).getAuthToken?.()).toBe('viewer-token');
});

it('StreamPlayback tracks a view with one "video-play" and one "video_end"', () => {
  const { events, store, reportVideoEnd, unmount } = play();
  player.props.onPlaySessionId?.('view');
  for (const name of ['video-play', 'video_end']) {
    player.props.onAnalyticsEvent?.({
      name,
      properties: {},
      playSessionId: 'view',
      occurredAtMs: 1,
    } as never);
  }
  expect(events).toMatchObject([
    {
      event: 'video-play',
      properties: {
        channel: 'orla',
        playback_mode: 'mobile_feed',
        autoplayed: true,
        item_position: 2,
        screen_name: 'home#live_feed',
      },
    },
  ]);
  expect(store.get().isFollowing).toBe(true);
  unmount();
  expect(reportVideoEnd).toHaveBeenCalledOnce();
  expect(store.get().playSessionID).toBeUndefined();
});

it.each([
  [{ reason: 'network', willRetry: true }, 0, 1],
  [{ reason: 'network', willRetry: false }, 1, 3],
  [{ reason: 'unknown', willRetry: false, engineStopped: false }, 1, 1],
  [{ reason: 'unauthorized', willRetry: false }, 1, 3],
  [{ reason: 'sub_only', willRetry: false }, 1, 1],
  [{ reason: 'offline', willRetry: false }, 0, 1],
])('StreamPlayback after %j twice: %i error reports, %i players mounted', (error, reports, mounts) => {
  vi.useFakeTimers();
  const { errors } = play();
  for (let round = 0; round < 2; round++) {
    act(() => player.props.onPlaybackError?.(error as PlaybackError));
    act(() => void vi.advanceTimersByTime(10_000));
  }
  expect([errors.length, player.mounts]).toEqual([reports, mounts]);
});

it('StreamPlayback offers to go on when the phone has paused it, not when a sheet has', () => {
  play();
  const api = { play: vi.fn(), pause: vi.fn() };
  const report = (state: PlaybackState) => act(() => player.props.onPlaybackStateChanged?.(state));
  act(() => player.props.onInit?.(api as unknown as PlayerAPI));
  report('playing');
  report('paused');
  fireEvent.click(screen.getByRole('button', { name: 'Play' }));
  expect(api.play).toHaveBeenCalledOnce();
  report('playing');

  let uncover = noop;
  act(() => {
    uncover = obstructCards();
  });
  report('paused');
  act(() => uncover());
  expect(api.play).toHaveBeenCalledTimes(2);
  expect(screen.queryByRole('button', { name: 'Play' })).toBeNull();
});

it.each([
  ['pulled-out headphones', [], []],
  ['a call that ends under it', ['playing', 'paused'], ['pause', 'play']],
] as const)(
  'StreamPlayback leaves a pause by the phone alone under a sheet: %s',
  (_what, reports, commands) => {
    play();
    const sent: string[] = [];
    const api = { play: () => sent.push('play'), pause: () => sent.push('pause') };
    const report = (state: PlaybackState) => act(() => player.props.onPlaybackStateChanged?.(state));
    act(() => player.props.onInit?.(api as unknown as PlayerAPI));
    for (const state of ['playing', 'paused'] as const) report(state);
    let uncover = noop;
    act(() => {
      uncover = obstructCards();
    });
    for (const state of reports) report(state);
    act(() => uncover());
    expect(sent).toEqual(commands);
    expect(screen.queryByRole('button', { name: 'Play' }) === null).toBe(commands.length > 0);
  },
);

it('StreamPlayback keeps the screen on while it plays with sound', () => {
  const calls: string[] = [];
  installFakeHost({
    VexoraKeepAwake: { acquire: () => calls.push('on'), release: () => calls.push('off') },
  });
  const { unmount } = play();
  act(() => setStorageValue(feedMuted, true));
  act(() => player.props.onPlaybackStateChanged?.('playing'));
  expect(calls).toEqual([]);
  act(() => setStorageValue(feedMuted, false));
  expect(calls).toEqual(['on']);
  unmount();
  expect(calls).toEqual(['on', 'off']);
});
