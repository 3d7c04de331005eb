/*
 * Mounts the player overlay inside the theatre's providers, with a fake platform and a frozen
 * clock, and checks what a viewer can see and press. Tests drive it from three sides: they press
 * buttons, write playback facts straight into the theatre store, or pass changed theatre data
 * through the contexts. A probe component beside the overlay hands the store and the transport
 * controls out to the tests. Results are read back from button labels, the store, the tracked
 * events and a profiler that counts renders.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Profiler } from 'react';
import { beforeEach, expect, it, vi } from 'vitest';
import { createListeners } from '#app/platform';
import { startAdCueFeed } from '#app/player';
import { type TheatreStore, TheatreStoreProvider, useTheatreStoreApi } from '#app/theatre-session';
import {
  createTestPlatform,
  createTestPush,
  installFakeHost,
  renderWithProviders,
  TestProviders,
} from '#test/kit';
import { LiveTheatreContexts } from '../state';
import { sampleTheatre, type TheatreChanges } from '../state/testing/sample-theatre';
import {
  ClassicPlayerOverlayHost,
  PlayPauseControl,
  TheatreTransportProvider,
  useTheatreTransportControls,
} from '.';
import type { DvrSkip } from './double-tap-seek';

// The fixed time makes stream ages exact: the sample stream reads 1:00:00 at first render, and the
// offsets below count from those 3600 seconds.
beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-03-01T20:00:00Z') }));

/**
 * Created once, so that a re-render of the tree passes React the identical element. The overlay
 * then renders again because of a context or store it uses, not merely because its parent did,
 * which keeps the render count meaningful.
 */
const OVERLAY = <ClassicPlayerOverlayHost />;

function renderControls(changes: TheatreChanges = {}) {
  // Filled in by the probe while the tree renders, so it is set before the helper returns.
  let store = null as unknown as TheatreStore;
  const onRender = vi.fn();
  let dvrSkip: DvrSkip | undefined;
  const Probe = () => {
    store = useTheatreStoreApi();
    // Assigned again at each render of the probe, but the helper returns the value it has at that
    // moment. Tests that call it later therefore hold a callback from before their changes, as a
    // delayed double tap does.
    ({ dvrSkip } = useTheatreTransportControls());
    return null;
  };
  // Replaced by each change, with the current theatre passed as the base for the next one.
  let theatre = sampleTheatre(changes);
  const { platform, events } = createTestPlatform();
  const push = createTestPush();
  // A function, because the theatre must be read anew for each render. The platform and push
  // client stay the same and the providers keep their places, so the store and its state survive a
  // change.
  const tree = () => (
    <TestProviders platform={platform} push={push.client}>
      <TheatreStoreProvider>
        <LiveTheatreContexts theatre={theatre}>
          <TheatreTransportProvider>
            <Probe />
            <Profiler id="overlay" onRender={onRender}>
              {OVERLAY}
            </Profiler>
          </TheatreTransportProvider>
        </LiveTheatreContexts>
      </TheatreStoreProvider>
    </TestProviders>
  );
  const { rerender } = render(tree());
  const change = (next: TheatreChanges) => {
    theatre = sampleTheatre(next, theatre);
    rerender(tree());
  };
  const setVisible = (visible: boolean) => change({ controls: { visible, active: visible } });
  // Advances the fake clock inside act, so that timers, promises and the React updates they cause
  // are done before the next assertion.
  const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
  return { theatre: () => store.getState(), dvrSkip, events, onRender, change, setVisible, wait };
}

/**
 * Throws when there is no button at all; the check for a fully covered player has to use a query
 * that returns an empty list instead.
 */
const labels = () => screen.getAllByRole('button').map((button) => button.getAttribute('aria-label'));

it('ClassicPlayerOverlayHost renders nothing more once the controls have faded', async () => {
  const { theatre, onRender, setVisible, wait } = renderControls();
  expect(screen.getByLabelText('Live for 1 hour').textContent).toBe('1:00:00');
  await wait(2000);
  expect(screen.getByText('1:00:02')).toBeTruthy();

  // Showing the controls again 50 ms into hiding must cancel the removal: 500 ms later they are
  // still mounted. Left hidden for 500 ms, they go, and one button to bring them back remains.
  setVisible(false);
  await wait(50);
  setVisible(true);
  await wait(500);
  expect(screen.queryByTestId('player-controls')).not.toBeNull();
  setVisible(false);
  await wait(500);
  expect(labels()).toEqual(['Show player controls']);

  // The count starts after the fade. From here neither playback progress, nor muting, nor five
  // seconds of the running clock may render anything inside the profiler.
  onRender.mockClear();
  act(() => {
    theatre().setPlaybackProgress({ position: 5, duration: 0 });
    theatre().setIsMuted(true);
  });
  await wait(5000);
  expect(onRender).not.toHaveBeenCalled();
});

it('ClassicPlayerOverlayHost shows only the buttons that apply to the layout, the playhead and the notices', () => {
  const { theatre, change } = renderControls();
  const offered = (name: string) => labels().includes(name);
  expect(['Full screen', 'Show chat over the video', 'Go forward 15 seconds'].map(offered)).toEqual([
    false,
    false,
    false,
  ]);
  change({ layout: { stageMode: 'landscape-column-chat' } });
  expect(['Full screen', 'Show chat over the video'].map(offered)).toEqual([true, true]);

  // From live, the first step back is the larger of 15 seconds and the gap that counts as live.
  // With a gap of 20 that gives 3600 - 20 = 3580, shown as 59:40.
  fireEvent.click(screen.getByLabelText('Go back 15 seconds'));
  expect(theatre().dvrContent).toEqual({ vodId: 'archive', offsetSeconds: 3580 });
  expect(screen.getByText('59:40')).toBeTruthy();
  expect(offered('Go forward 15 seconds')).toBe(true);
  // Paused first, to show that the jump to live also resumes playback besides dropping the
  // archive.
  act(() => theatre().setIsPlaying(false));
  fireEvent.click(screen.getByTestId('dvr-jump-to-live'));
  expect(theatre()).toMatchObject({ dvrContent: null, isPlaying: true });

  // The notice takes over the centre.
  act(() => theatre().setPlayerError({ reason: 'network' } as never));
  expect(['Pause', 'Mute', 'Minimize'].map(offered)).toEqual([false, false, true]);
  act(() => theatre().setPlayerError(null));
  // Unlike an error, which leaves Minimize in place, a covered player offers no button whatsoever.
  change({ gates: { isCovered: true } });
  expect(screen.queryAllByRole('button')).toEqual([]);
});

it('ClassicPlayerOverlayHost mutes and pauses, also if a late phone delivers two taps at once', () => {
  const { theatre } = renderControls();
  const { setVideoLoadingContext, videoLoadingContext } = theatre();
  // Spreads the present context, so that just the pending flag differs from what the store started
  // with.
  act(() => setVideoLoadingContext({ ...videoLoadingContext, channelDataPending: false }));
  // Both clicks sit in one act, so React doesn't render between them and they reach the same
  // handlers. A toggle that flipped the store's current value would end where it began; the second
  // tap has to repeat the first one's result.
  for (const button of ['Mute', 'Pause'].map((name) => screen.getByLabelText(name)))
    act(() => {
      fireEvent.click(button);
      fireEvent.click(button);
    });
  expect(theatre()).toMatchObject({ isMuted: true, isPlaying: false });
});

it('ClassicPlayerOverlayHost skips back for each tap, also if a late phone delivers two at once', () => {
  const { theatre } = renderControls();
  const skipBack = screen.getByLabelText('Go back 15 seconds');
  fireEvent.click(skipBack);
  // Reports a loaded archive of 3600 seconds playing at 3000, which becomes the base of the next
  // skip.
  act(() => theatre().setPlaybackProgress({ position: 3000, duration: 3600 }));
  act(() => {
    fireEvent.click(skipBack);
    fireEvent.click(skipBack);
  });
  // 3000 - 15 - 15 = 2970. If both taps counted from the reported position, the result would be
  // 2985.
  expect(theatre().dvrContent?.offsetSeconds).toBe(2970);
});

it('ClassicPlayerOverlayHost no longer says that a stream is for subscribers once it has ended', () => {
  const { change } = renderControls({ viewer: { isSubOnlyActive: true, isSubOnlyPreviewExpired: true } });
  expect(screen.queryByTestId('sub-only-expired-overlay')).not.toBeNull();
  // Both subscriber flags are still set here; the end of the stream alone has to replace that
  // overlay with the playback notice.
  change({ channel: { isLive: false } });
  expect(screen.queryByTestId('sub-only-expired-overlay')).toBeNull();
  expect(screen.queryByTestId('playback-notice')).not.toBeNull();
});

it('ClassicPlayerOverlayHost tracks the seeks and the return of one rewind under one playback id', () => {
  const { theatre, events } = renderControls();
  fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowLeft' });
  // The player has moved one second past the target of 3580, so the next seek is tracked as
  // starting at 3581 and leading to 3581 - 15 = 3566.
  act(() => theatre().setPlaybackProgress({ position: 3581, duration: 3600 }));
  fireEvent.click(screen.getByLabelText('Go back 15 seconds'));
  fireEvent.click(screen.getByTestId('dvr-jump-to-live'));
  // The id is taken from the first event, and the later ones are compared with it: a new id for a
  // second seek or for the return to live would fail.
  const common = { playback_id: events[0]?.properties.playback_id, stream_runtime_in_seconds: 3600 };
  expect(events).toMatchObject([
    { event: 'dvr_seek', properties: { ...common, dvr_current_seconds_offset: 3600, target_offset: 3580 } },
    { event: 'dvr_seek', properties: { ...common, dvr_current_seconds_offset: 3581, target_offset: 3566 } },
    { event: 'dvr_skip_to_live', properties: common },
  ]);
});

it('useTheatreTransportControls: a skip back counts from the picture on which the live stream is paused', async () => {
  const { theatre, dvrSkip, wait } = renderControls();
  act(() => theatre().setIsPlaying(false));
  // The stream grows to 3660 seconds while the picture stays at 3600. The expected 3580 is 3600 -
  // 20; counting from the stream's present age would give 3640, later than the picture the viewer
  // paused on.
  await wait(60_000);
  act(() => dvrSkip?.skip('back', 1));
  expect(theatre().dvrContent?.offsetSeconds).toBe(3580);
});

it('useTheatreTransportControls: a double tap that settles after an ad has begun doesn’t rewind out of it', () => {
  const { theatre, dvrSkip } = renderControls();
  const ad = '{"CLASS":"vexora-stitched-ad","X-TV-VEXORA-AD-AD-SESSION-ID":"a"}';
  // Feeds an ad marker in after the skip callback was obtained, so the callback has to look at the
  // ad state when it runs.
  act(() => startAdCueFeed().ingest(ad));
  act(() => dvrSkip?.skip('back', 1));
  expect(theatre().dvrContent).toBeNull();
});

it('ClassicPlayerOverlayHost keeps the controls up without video, and offers a way back to it', () => {
  const onChatOnlyChange = vi.fn();
  const { change, setVisible } = renderControls({ playback: { playerMode: 'chat-only', onChatOnlyChange } });
  // Hidden on purpose: the buttons expected below must be there regardless of visibility when
  // there is no video.
  setVisible(false);
  // The strip that chat only leaves in portrait would show a notice over its buttons.
  change({ channel: { isLive: false } });
  expect(screen.queryByTestId('playback-notice')).toBeNull();
  fireEvent.click(screen.getByLabelText('Turn off Chat Only'));
  expect(onChatOnlyChange).toHaveBeenCalledTimes(1);
  expect(labels()).toContain('Minimize');
  expect(labels()).not.toContain('Pause');
});

it.each([
  ['airplay', true],
  ['receiver', false],
])('ClassicPlayerOverlayHost over the route %s: the phone mutes the television: %s', (route, canMute) => {
  // The fake host reports the connected route. Mute is offered for airplay and withheld for a
  // receiver.
  installFakeHost({ VexoraCast: { getState: () => 'connected', getRoute: () => route } });
  renderControls({ playback: { playerMode: 'casting' } });
  expect(labels().includes('Mute')).toBe(canMute);
});

it.each([
  // A cast receiver plays independently of the phone's state.
  ['receiver', { isLoading: true, isError: true }, 'Pause', 'castPause'],
  // Another screen shows what the phone plays.
  ['airplay', { isLoading: true, isError: true }, 'Play', 'onPlayPause'],
  [null, {}, 'Play', 'onPlayPause'],
  [null, { isError: true }, 'Play', undefined],
] as const)('plays and pauses over the route %s with %j', (route, state, label, called) => {
  // Records the call and then rejects, so the control must also cope with a cast command that is
  // refused; an unhandled rejection would fail the run.
  const calls: string[] = [];
  const say = (name: string) => async () => {
    calls.push(name);
    throw new Error('refused');
  };
  renderWithProviders(
    <TheatreStoreProvider>
      <PlayPauseControl
        {...state}
        isPlaying={false}
        color="white"
        onPlayPause={() => calls.push('onPlayPause')}
        castController={{
          getState: () => (route ? 'connected' : 'notConnected'),
          getRoute: () => route,
          subscribe: createListeners<[never]>().add,
          // Contradicts the phone's paused state on purpose. The receiver row expects Pause
          // because that route follows the cast state, while the others go by the phone and expect
          // Play.
          isCastPlaying: () => true,
          castPlay: say('castPlay'),
          castPause: say('castPause'),
        }}
      />
    </TheatreStoreProvider>,
  );
  fireEvent.click(screen.getByLabelText(label));
  // The last row presses a button that is shown but must do nothing, as there is an error and no
  // other screen.
  expect(calls).toEqual(called ? [called] : []);
});

it('TheatreViewerCount prefers the pushed count, even 0, and shows a collaboration’s total', () => {
  const { theatre } = renderControls();
  // Merges into the current counts, so the collaboration figure is added while the pushed 0 is
  // still in place.
  const push = (figures: object) => act(() => theatre().setViewCount({ ...theatre().viewCount, ...figures }));
  const label = () => screen.getByTestId('viewer-stats-viewers').getAttribute('aria-label');
  expect(label()).toBe('12.3K viewers');
  // Zero is a real count; a truthiness check would fall back to the 12.3K shown before.
  push({ viewers: 0 });
  expect(label()).toBe('0 viewers');
  push({ collaborationViewers: 30 });
  expect(label()).toBe('30 viewers on all channels together');
});

it('ClassicPlayerOverlayHost looks again for the archive of a broadcast that can’t be rewound', async () => {
  const refetch = vi.fn(async () => ({}) as never);
  // Without an archive id a bar takes the slider's place, and a key press on it triggers one new
  // request.
  renderControls({ channel: { dvrVodId: null, refetch } });
  fireEvent.keyDown(screen.getByTestId('dvr-unavailable-bar'), { key: 'ArrowLeft' });
  expect(refetch).toHaveBeenCalledTimes(1);
});
