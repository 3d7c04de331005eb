/*
 * Tests casting in the theatre against a fake host: the button and the indicator, the entry point,
 * and the sync between a receiver and the theatre's store. `installCast` supplies a cast module
 * whose commands are mocks that reject, and a `report` function that changes its state and emits
 * the host's event. The tests install it before they render or call anything, then report states
 * and check which commands went out or what the store holds.
 */
import { act, cleanup, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { HOST_EVENTS } from '#app/host';
import { createManualLifecycle, lifecycle } from '#app/platform';
import { castController } from '#app/player';
import { type TheatreStore, TheatreStoreProvider, useTheatreStoreApi } from '#app/theatre-session';
import { installFakeHost, renderWithProviders } from '#test/kit';
import { LiveTheatreContexts } from '../state';
import { sampleTheatre } from '../state/testing/sample-theatre';
import { ChromecastButton } from './button';
import { openCastEntryPoint } from './entry-point';
import { CastingIndicator } from './indicator';
import { CastTargetSync } from './target-sync';

function installCast(state: string, route = 'receiver') {
  const cast = { state, name: '' };
  // Makes a separate mock for each command. Vitest reports unhandled rejections as errors, so a
  // refusal that the code under test doesn't catch shows up too.
  const refuse = () => vi.fn((..._values: unknown[]) => Promise.reject(new Error('refused')));
  const calls = {
    startCasting: refuse(),
    showDevicePicker: refuse(),
    stopCasting: refuse(),
    castPlay: refuse(),
    castPause: refuse(),
  };
  const host = installFakeHost({
    VexoraCast: {
      ...calls,
      getState: () => cast.state,
      getRoute: () => route,
      getDeviceName: () => cast.name,
    },
  });
  // `Object.assign` runs before `emit` gets its result, so a listener that calls `getState`
  // already finds the new state.
  const report = (change: Partial<typeof cast>) =>
    act(() => host.emit(HOST_EVENTS.castState, Object.assign(cast, change)));
  return { ...calls, report };
}

/** Renders the sync in a theatre, and returns the theatre's store. */
function renderTargetSync(): TheatreStore {
  // `Store` fills this in while it renders, because the hook needs the provider around it. The
  // first render has finished by the time of the return.
  let store!: TheatreStore;
  function Store() {
    store = useTheatreStoreApi();
    return null;
  }
  renderWithProviders(
    <TheatreStoreProvider>
      <LiveTheatreContexts theatre={sampleTheatre()}>
        <Store />
        <CastTargetSync />
      </LiveTheatreContexts>
    </TheatreStoreProvider>,
  );
  return store;
}

it('ChromecastButton and CastingIndicator follow the session', () => {
  // A state that nobody knows has to look like no session at all.
  const { report } = installCast('unheardOf');
  renderWithProviders(
    <>
      <ChromecastButton onPress={() => {}} />
      <CastingIndicator deviceName="" />
    </>,
  );
  // Reads the page anew at each call. An indicator that isn't there gives `undefined`.
  const shown = () => [
    screen.getByRole('button').getAttribute('aria-label'),
    screen.queryByTestId('casting-indicator')?.textContent,
  ];
  expect(shown()).toEqual(['Cast to device', undefined]);
  report({ state: 'connecting' });
  expect(shown()).toEqual(['Connecting to cast device', undefined]);
  report({ state: 'connected' });
  expect(shown()).toEqual(['Stop Casting', 'Playing on your device']);
  report({ name: 'Kitchen' });
  expect(shown()).toEqual(['Stop Casting', 'Playing on Kitchen']);
});

// Each row holds the state, the expected calls of `startCasting` and the number of pickers opened.
// Once a session exists or is on its way, the picker opens instead.
it.each([
  ['notConnected', [['orla', '720p']], 0],
  ['connecting', [], 1],
  ['connected', [], 1],
])(
  'openCastEntryPoint while %s starts or opens the picker, and drops a refusal',
  (state, started, pickers) => {
    const cast = installCast(state);
    openCastEntryPoint(castController, 'orla', '720p');
    expect(cast.startCasting.mock.calls).toEqual(started);
    expect(cast.showDevicePicker).toHaveBeenCalledTimes(pickers);
  },
);

it('CastTargetSync sends the receiver a channel once its gate is clear, and stops for a portrait stream', () => {
  const cast = installCast('connected');
  const theatre = (login: string, stream: object, isGated: boolean) => (
    <TheatreStoreProvider>
      <LiveTheatreContexts
        theatre={sampleTheatre({ channel: { login, channel: { stream } as never }, gates: { isGated } })}
      >
        <CastTargetSync />
      </LiveTheatreContexts>
    </TheatreStoreProvider>
  );
  const stream = { width: 1920, height: 1080 };
  const { rerender } = renderWithProviders(theatre('orla', stream, true));
  expect(cast.startCasting).not.toHaveBeenCalled();
  rerender(theatre('orla', stream, false));
  // This stream is 1080 wide and 1920 high. It ends the session, and `juniper` is never sent.
  rerender(theatre('juniper', { width: 1080, height: 1920 }, false));
  expect(cast.startCasting.mock.calls).toEqual([['orla', undefined]]);
  expect(cast.stopCasting).toHaveBeenCalledOnce();
});

it('CastTargetSync gives its channel to a session that comes back by itself, but not to one that has had it', () => {
  const cast = installCast('notConnected');
  renderWithProviders(
    <TheatreStoreProvider>
      <LiveTheatreContexts theatre={sampleTheatre()}>
        <CastTargetSync />
      </LiveTheatreContexts>
    </TheatreStoreProvider>,
  );
  // The first `connected` sends the channel and raises the count from 0 to 1. The second follows a
  // mere interruption, so the count stays at 1.
  const states = ['connecting', 'connected', 'connecting', 'connected'];
  const counts = states.map((state) => {
    cast.report({ state });
    return cast.startCasting.mock.calls.length;
  });
  // In the end, somebody else in the household can have chosen another channel.
  expect(counts).toEqual([0, 1, 1, 1]);
});

// Only the last row leaves the stream paused: the session is over and nobody is looking at the
// phone. While it is `connecting`, the session may still come back.
it.each([
  ['active', 'notConnected', true],
  ['background', 'connecting', true],
  ['background', 'notConnected', false],
] as const)(
  'with the app %s, after a receiver is %s, the stream plays on the phone: %s',
  (state, castState, isPlaying) => {
    const app = createManualLifecycle();
    lifecycle.install(app);
    const cast = installCast('connected');
    const store = renderTargetSync();
    act(() => app.moveTo(state));
    cast.report({ state: castState });
    expect(store.getState().isPlaying).toBe(isPlaying);
  },
);

it('CastTargetSync tells a receiver, once it is connected again, that the viewer has paused or played meanwhile', () => {
  vi.useFakeTimers();
  const cast = installCast('connected');
  const store = renderTargetSync();
  // The first `false` sends a pause, the second changes nothing, and `true` sends a play.
  // `'closes'` pauses the store again, but the theatre is gone before the command is due.
  const told = [false, false, true, 'closes'].map((change) => {
    cast.report({ state: 'connecting' });
    act(() => store.getState().setIsPlaying(change === true));
    // A repeated `connecting` after the viewer's change must not make the sync forget that change.
    cast.report({ state: 'connecting' });
    cast.report({ state: 'connected' });
    if (change === 'closes') cleanup();
    // Commands are counted only after this wait, and the fake clock makes it pass at once.
    act(() => vi.advanceTimersByTime(500));
    return [cast.castPause.mock.calls.length, cast.castPlay.mock.calls.length];
  });
  expect(told).toEqual([
    [1, 0],
    [1, 0],
    [1, 1],
    // The receiver plays on without its theatre.
    [1, 1],
  ]);
});

it.each([
  // The television has the live stream.
  ['receiver', false],
  // It shows what the phone plays.
  ['airplay', true],
])('CastTargetSync, with a "%s" connected, lets the viewer stay behind live: %s', (route, isRewound) => {
  const cast = installCast('notConnected', route);
  const store = renderTargetSync();
  // Used both before and during the session: with a `receiver` the content is back to `null` each
  // time, with `airplay` it stays.
  const rewind = () => act(() => store.getState().setDvrContent({ vodId: '90201', offsetSeconds: 60 }));
  const isBehindLive = () => store.getState().dvrContent !== null;
  rewind();
  expect(isBehindLive()).toBe(true);
  cast.report({ state: 'connected' });
  expect(isBehindLive()).toBe(isRewound);
  rewind();
  expect(isBehindLive()).toBe(isRewound);
});
