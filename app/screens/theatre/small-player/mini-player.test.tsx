import { act, render, renderHook } from '@testing-library/react';
import { useEffect, useState } from 'react';
import { expect, it, vi } from 'vitest';
import { HOST_EVENTS, HOST_NAVIGATION_MODULE } from '#app/host';
import { feedMuted } from '#app/settings';
import { getStorageValue, setStorageValue } from '#app/storage';
import {
  PictureInPictureProvider,
  TheatreStoreProvider,
  useTheatreSelector,
  useTheatreStoreApi,
} from '#app/theatre-session';
import { installFakeHost, renderWithProviders } from '#test/kit';
import { LiveTheatreContexts } from '../state';
import { sampleTheatre } from '../state/testing/sample-theatre';
import { useTheatrePlaybackPreparing } from '../video';
import { MiniPlayerFeedAudioSync, MiniPlayerFeedPlaybackSync } from './feed-sync';
import { MiniLayoutPersistence, theatreMiniLayout } from './layout-persistence';
import { FeedMuteOnDock, SmallPlayerServices } from './services';

/** Both synchronisers around one theatre. Returns what the viewer can do, and what is then heard. */
function mountSyncs() {
  const theatre = { steps: {} as Record<string, () => void>, state: '' };
  function Theatre() {
    const [isDocked, setDocked] = useState(false);
    const [isBlocked, setBlocked] = useState(false);
    const [isMuted, setMuted] = useState(false);
    const [isPlaying, setPlaying] = useState(true);
    theatre.state = `${isPlaying ? 'playing' : 'paused'} ${isMuted ? 'muted' : 'loud'}`;
    theatre.steps = {
      dock: () => setDocked(true),
      expand: () => setDocked(false),
      block: () => setBlocked(true),
      unblock: () => setBlocked(false),
      mute: () => setMuted(true),
      unmute: () => setMuted(false),
      play: () => setPlaying(true),
      pause: () => setPlaying(false),
      feedOn: () => setStorageValue(feedMuted, false),
      feedOff: () => setStorageValue(feedMuted, true),
    };
    return (
      <>
        <MiniPlayerFeedAudioSync
          isTheatreDocked={isDocked && !isBlocked}
          isMiniPlayerMuted={isMuted}
          isMiniPlayerPlaying={isPlaying}
          onSetMiniPlayerMuted={setMuted}
        />
        <MiniPlayerFeedPlaybackSync
          isTheatreDocked={isDocked && !isBlocked}
          isTheatreOpen={!isDocked}
          isPlaying={isPlaying}
          onSetIsPlaying={setPlaying}
        />
      </>
    );
  }
  render(<Theatre />);
  return theatre;
}

it.each([
  ['feedOn', 'playing loud', false],
  ['feedOn dock', 'playing loud', true],
  ['feedOn pause dock', 'paused loud', false],
  ['feedOn pause dock play', 'playing loud', true],
  ['dock feedOn', 'paused muted', false],
  ['dock feedOn feedOff', 'paused loud', true],
  ['dock mute feedOn feedOff', 'paused muted', true],
  ['dock feedOn unmute', 'paused loud', true],
  ['dock feedOn play', 'playing loud', true],
  ['dock feedOn expand', 'playing loud', false],
  ['dock feedOn feedOff feedOn expand', 'playing loud', false],
  ['dock feedOn block unblock', 'paused loud', false],
  ['dock feedOn block unblock expand', 'playing loud', false],
  ['dock pause feedOn expand', 'paused loud', false],
  ['dock feedOn play pause expand', 'paused loud', true],
  ['feedOn mute dock', 'paused muted', false],
])('after "%s" the theatre is %s, and feedMuted is %s', async (steps, state, isFeedMuted) => {
  const theatre = mountSyncs();
  for (const step of steps.split(' ')) await act(async () => theatre.steps[step]?.());
  expect([theatre.state, getStorageValue(feedMuted)]).toEqual([state, isFeedMuted]);
});

it.each([
  ['airplay', true],
  ['receiver', false],
])(
  'docked while a device plays the stream by "%s", the theatre mutes the feed: %s',
  async (route, isFeedMuted) => {
    const host = installFakeHost({
      [HOST_NAVIGATION_MODULE]: {},
      VexoraCast: { getState: () => 'connected', getRoute: () => route },
    });
    setStorageValue(feedMuted, false);
    function Playing() {
      const { setPlaybackState } = useTheatreStoreApi().getState();
      useEffect(() => setPlaybackState('playing'), [setPlaybackState]);
      return (
        <>
          <FeedMuteOnDock />
          <SmallPlayerServices />
        </>
      );
    }
    renderWithProviders(
      <PictureInPictureProvider>
        <TheatreStoreProvider>
          <LiveTheatreContexts theatre={sampleTheatre({ playback: { playerMode: 'casting' } })}>
            <Playing />
          </LiveTheatreContexts>
        </TheatreStoreProvider>
      </PictureInPictureProvider>,
    );
    await act(async () => {
      host.emit(HOST_EVENTS.theatreDocked, { docked: true });
      // Before the theatre has rendered: the feed plays again at once.
      expect(getStorageValue(feedMuted)).toBe(isFeedMuted);
    });
    expect(getStorageValue(feedMuted)).toBe(isFeedMuted);
  },
);

it.each([
  ['live', true],
  ['offline', false],
])(
  'docked over a feed with sound before its player has loaded, a theatre that is %s mutes it: %s',
  async (_state, isLive) => {
    const host = installFakeHost({ [HOST_NAVIGATION_MODULE]: {} });
    setStorageValue(feedMuted, false);
    let isPlaying: boolean | undefined;
    function Intent() {
      isPlaying = useTheatreSelector((state) => state.isPlaying);
      return <SmallPlayerServices />;
    }
    renderWithProviders(
      <PictureInPictureProvider>
        <TheatreStoreProvider>
          <LiveTheatreContexts theatre={sampleTheatre({ channel: { isLive } })}>
            <Intent />
          </LiveTheatreContexts>
        </TheatreStoreProvider>
      </PictureInPictureProvider>,
    );
    await act(async () => host.emit(HOST_EVENTS.theatreDocked, { docked: true }));
    expect([getStorageValue(feedMuted), isPlaying]).toEqual([isLive, isLive]);
  },
);

it('MiniLayoutPersistence saves a settled size and position, and restores them on the next mount', async () => {
  vi.useFakeTimers();
  const setSavedMiniLayout = vi.fn();
  const host = installFakeHost({ [HOST_NAVIGATION_MODULE]: { setSavedMiniLayout } });
  const move = (x: number) => host.emit(HOST_EVENTS.theatreMiniPosition, { x, y: 5 });
  const after = async (ms: number) => {
    await vi.advanceTimersByTimeAsync(ms);
    return setSavedMiniLayout.mock.calls.splice(0);
  };
  const { unmount } = render(<MiniLayoutPersistence />);
  move(1);
  expect(await after(1000)).toEqual([]);
  host.emit(HOST_EVENTS.theatreMiniSize, { width: 200, height: 112 });
  expect(await after(1000)).toEqual([[200, 112, 100, 100]]);
  move(10);
  await after(400);
  move(20);
  expect(await after(999)).toEqual([]);
  expect(await after(1)).toEqual([[200, 112, 20, 5]]);

  move(30);
  unmount();
  render(<MiniLayoutPersistence />);
  expect(await after(2000)).toEqual([[200, 112, 20, 5]]);
});

it.each(['{', '7', '{"width":200}', '{"width":0,"height":0,"xPct":1,"yPct":1}'])(
  'a damaged theatreMiniLayout reads as none: %s',
  (text) => expect(theatreMiniLayout.deserialize(text)).toBeNull(),
);

it.each([
  ['a starting video', true, 'loading', true],
  ['a playing video', true, 'playing', false],
  ['a video that was paused or cast before it had loaded', false, 'loading', false],
] as const)('useTheatrePlaybackPreparing, %s', (_, isActive, playbackState, expected) => {
  const { result } = renderHook(
    () => ({ theatre: useTheatreStoreApi().getState(), isPreparing: useTheatrePlaybackPreparing() }),
    { wrapper: TheatreStoreProvider },
  );
  act(() => {
    result.current.theatre.setIsPlaybackActive(isActive);
    result.current.theatre.setPlaybackState(playbackState);
  });
  expect(result.current.isPreparing).toBe(expected);
});
