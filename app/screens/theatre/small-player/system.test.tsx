import { act, render, renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { HOST_EVENTS } from '#app/host';
import { createManualLifecycle, lifecycle } from '#app/platform';
import { feedMuted } from '#app/settings';
import { setStorageValue } from '#app/storage';
import { PictureInPictureProvider } from '#app/theatre-session';
import { installFakeHost } from '#test/kit';
import { MediaSessionManager, type MediaSessionManagerProps } from './media-session';
import { OsPipRestorePlaybackSync } from './pip-restore';
import { PipResumeFeedGate, useIsPausedByViewer } from './pip-resume';
import { StreamAspectReporter } from './stream-aspect';

const app = createManualLifecycle();
lifecycle.install(app);

const calls: unknown[][] = [];
const note =
  (name: string) =>
  (...values: unknown[]) =>
    void calls.push([name, ...values]);
const taken = () => calls.splice(0);

let pipState: string;
let host: ReturnType<typeof installFakeHost>;

function setPip(state: string): void {
  pipState = state;
  host.emit(HOST_EVENTS.pictureInPicture, { state });
}

beforeEach(() => {
  vi.useFakeTimers();
  taken();
  pipState = 'inactive';
  app.moveTo('active');
  host = installFakeHost({
    VexoraPictureInPicture: { getState: () => pipState, setStreamAspect: note('aspect') },
    VexoraMediaSession: {
      setMetadata: note('metadata'),
      setPlaybackState: note('state'),
      clear: note('clear'),
    },
  });
});

const STEPS: Record<string, () => void> = {
  open: () => setPip('active'),
  close: () => setPip('inactive'),
  leave: () => app.moveTo('background'),
  return: () => app.moveTo('active'),
  feedOn: () => setStorageValue(feedMuted, false),
  feedOff: () => setStorageValue(feedMuted, true),
};

function run(steps: string, own: Record<string, () => void>): void {
  for (const name of steps.split(' ')) {
    const step = own[name] ?? STEPS[name];
    if (!step) throw new Error(`No step ${name}`);
    act(() => void step());
  }
}

it.each([
  ['inactive', [['aspect', 0, 0]]],
  ['entering', []],
])('StreamAspectReporter resets the aspect on unmount only without a window: %s', (state, expected) => {
  const { unmount } = render(<StreamAspectReporter videoSize={{ widthPx: 1920, heightPx: 1080 }} />);
  expect(taken()).toEqual([['aspect', 1920, 1080]]);
  setPip(state);
  unmount();
  expect(taken()).toEqual(expected);
});

it.each([
  ['leave return', 0],
  ['leave open close', 0],
  ['leave open close return leave return', 1],
  ['feedOn leave open close return feedOff leave return', 0],
  ['hold leave open close return', 0],
  ['disable leave open close return enable', 1],
  ['disable leave open close return leave enable', 0],
  ['disable leave open close return leave enable return', 1],
])('PipResumeFeedGate after "%s" has resumed %d times', (steps, count) => {
  const gate = (props?: object) => <PipResumeFeedGate enabled onResume={note('resume')} {...props} />;
  const { rerender } = render(gate(), { wrapper: PictureInPictureProvider });
  run(steps, {
    hold: () => rerender(gate({ holdPause: true })),
    disable: () => rerender(gate({ enabled: false })),
    enable: () => rerender(gate()),
  });
  expect(taken()).toHaveLength(count);
});

it.each([
  ['stop leave return', true],
  ['leave stop', false],
  ['leave open stop', true],
  // The phone may say first that the player has stopped, or that the window has closed.
  ['leave open close stop', false],
  ['leave open stop soon close', false],
  ['leave open stop late close', true],
  // An iPhone shows the app before the window has gone.
  ['leave open stop return close', true],
])('useIsPausedByViewer after "%s" returns %s', (steps, expected) => {
  const { result, rerender } = renderHook(useIsPausedByViewer, {
    initialProps: false,
    wrapper: PictureInPictureProvider,
  });
  run(steps, {
    stop: () => rerender(true),
    soon: () => vi.advanceTimersByTime(400),
    late: () => vi.advanceTimersByTime(1500),
  });
  expect(result.current).toBe(expected);
});

it.each([
  ['stop restore', 1],
  ['restore soon stop', 1],
  ['restore late stop', 0],
  ['restore leave stop', 0],
  ['end stop restore', 0],
  ['stop', 0],
])('OsPipRestorePlaybackSync after "%s" has paused %d times', (steps, count) => {
  const facts = { isOsPipEngaged: true, isPlayerPlaying: true, hasVideo: true };
  const sync = () => <OsPipRestorePlaybackSync {...facts} onSetIsPlaying={note('play')} />;
  const { rerender } = render(sync());
  const change = (next: Partial<typeof facts>) => () => {
    Object.assign(facts, next);
    rerender(sync());
  };
  run(steps, {
    stop: change({ isPlayerPlaying: false }),
    restore: change({ isOsPipEngaged: false }),
    end: change({ hasVideo: false }),
    soon: () => vi.advanceTimersByTime(400),
    late: () => vi.advanceTimersByTime(1500),
  });
  expect(taken()).toEqual(Array(count).fill(['play', false]));
});

const manager = (props?: Partial<MediaSessionManagerProps>) => (
  <MediaSessionManager
    ownerId="a"
    title="Orla"
    subtitle=""
    isPlaying
    onPlay={note('play')}
    onPause={note('pause')}
    onStop={note('stop')}
    {...props}
  />
);

it('MediaSessionManager publishes after the first play, and clears the owner that it leaves', () => {
  const metadata = { title: 'Orla', album: 'Vexora', participatingDJ: false };
  const { rerender, unmount } = render(manager({ hasPlayed: false }));
  expect(taken()).toEqual([]);
  rerender(manager());
  expect(taken()).toStrictEqual([
    ['metadata', metadata, 'a'],
    ['state', 'playing', 'a'],
  ]);
  rerender(manager({ isPlaying: false }));
  expect(taken()).toEqual([['state', 'paused', 'a']]);
  rerender(manager({ ownerId: 'b' }));
  expect(taken()).toEqual([
    ['clear', 'a'],
    ['metadata', metadata, 'b'],
    ['state', 'playing', 'b'],
  ]);
  rerender(manager({ ownerId: 'b', enabled: false }));
  unmount();
  expect(taken()).toEqual([
    ['clear', 'b'],
    ['clear', 'b'],
  ]);
});

it.each([
  [{}, 'play pause stop pause'],
  [{ isPlaying: false }, 'play pause stop play'],
  [{ enabled: false }, 'play'],
  [{ enabled: false, isPlaying: false }, 'play play'],
])('MediaSessionManager with %j answers the remote commands with "%s"', (props, expected) => {
  render(manager(props));
  taken();
  for (const command of ['play', 'pause', 'stop', 'togglePlayPause', 'rewind']) {
    host.emit(HOST_EVENTS.remoteCommand, { command });
  }
  expect(taken().join(' ')).toBe(expected);
});
