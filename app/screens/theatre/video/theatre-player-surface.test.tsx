/*
 * Runs the theatre's player surface against a fake native player. `open` renders it inside the
 * theatre's providers with a test GraphQL client, and FakeView publishes its latest props in
 * `view` and logs commands, loads and mounts in module variables that are reset before each test.
 * A test plays both sides: it calls handlers on `view` as the native player would, and changes
 * props, the store or the lifecycle as the app would. It then checks the store and the logs.
 * Because the command log accumulates, tests call `taken` before a step to discard what came
 * earlier.
 */
import { act } from '@testing-library/react';
import { type Ref, useEffect, useImperativeHandle } from 'react';
import { Platform } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { HOST_EVENTS, type HostViewDispatch, registerHostView } from '#app/host';
import { createManualLifecycle, type LifecycleState, lifecycle, noop } from '#app/platform';
import {
  isAdPlaying,
  type PlaybackState,
  type PlayerViewHandlers,
  type PlayerViewSource,
  videoAccessTokenManager,
} from '#app/player';
import { AuthSession } from '#app/session';
import {
  type TheatreStore,
  TheatreStoreProvider,
  TheatreTrackingProvider,
  useTheatreStoreApi,
} from '#app/theatre-session';
import {
  createTestGraphQLClient,
  createTestPlatform,
  type GraphQLAnswers,
  installFakeHost,
  renderWithProviders,
} from '#test/kit';
import { TheatrePlayerSurface, type TheatrePlayerSurfaceProps } from './theatre-player-surface';

type View = PlayerViewSource & Required<PlayerViewHandlers>;

/**
 * An entry is the command's name and its arguments joined by spaces, so a rate of 2 is logged as
 * 'setPlaybackRate 2'.
 */
const commands: string[] = [];
/**
 * Paths without host or query, so that tests can compare addresses whatever parameters they carry.
 */
const loads: string[] = [];
/**
 * Stays at 1 as long as the surface keeps its player through a change. A new key on the player's
 * Fragment raises it.
 */
let mounts = 0;
let renders = 0;
/**
 * The props of the latest render. Read handlers from here at the moment of the call: a copy taken
 * earlier may belong to a previous render.
 */
let view: View;

/** A fake of the native player view, driven by the test. */
function FakeView({ ref, ...props }: View & { ref?: Ref<HostViewDispatch> }) {
  view = props as View;
  renders++;
  useImperativeHandle(ref, () => ({
    dispatch: (name, args) => void commands.push([name, ...args].join(' ')),
  }));
  // `void` discards the number, since an effect may return nothing but a cleanup function.
  useEffect(() => void mounts++, []);
  const { playbackKey, sourceUrl } = props;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the key alone asks for a load
  useEffect(() => {
    // A key without an address logs nothing, and an address that arrives later under the same key
    // isn't logged either. A load counts when both come together.
    if (sourceUrl) loads.push(new URL(sourceUrl).pathname);
  }, [playbackKey]);
  return null;
}

/**
 * Shared by the whole file, so beforeEach moves it back to 'active': a test may end with the app
 * in the background.
 */
const app = createManualLifecycle();

beforeEach(() => {
  registerHostView('VexoraPrennicPlayerView', FakeView as never);
  lifecycle.install(app);
  app.moveTo('active');
  // Setting an array's length to 0 empties it in place, so FakeView goes on writing to the same
  // arrays.
  commands.length = loads.length = mounts = renders = 0;
  videoAccessTokenManager.dropTokensNotFor('nobody');
  videoAccessTokenManager.dropTokensNotFor('anonymous');
});

/**
 * A gate with nothing in the way of playback. Tests spread it and override one field to close it.
 */
const OPEN = {
  gateDataResolved: true,
  activeGate: null,
  ageGateShouldGate: false,
  isSubOnlyPreviewExpired: false,
} as const;
/**
 * A live channel in video mode behind an open gate, which is the state a test starts from unless
 * it passes its own props to `open`.
 */
const PROPS: TheatrePlayerSurfaceProps = {
  channelLogin: 'orla',
  attempt: 0,
  isChannelLoading: false,
  isLive: true,
  hasPlayed: false,
  adIsPlaying: false,
  gate: OPEN,
  playerMode: 'video',
  onChatOnlyChange: noop,
  onAudioOnlyChange: noop,
  onVideoSize: noop,
  onAppliedGroup: noop,
  onPlaybackStarted: noop,
};

/** Lets answers arrive, which takes the client a few turns. */
const settle = () => act(() => new Promise((resolve) => setTimeout(resolve)));

/**
 * The answer for a viewer who may watch. Tests of a refusal spread it and fill in `authorization`.
 */
const token = { value: '{}', signature: 'sig', expiresAt: null, authorization: null };

/**
 * Renders the surface and waits for the first answers before it returns, so a test starts with the
 * stream already loaded if the props and answers allow it. An entry in `answers` replaces the
 * default of the same name.
 */
async function open(
  props: Partial<TheatrePlayerSurfaceProps> = {},
  answers: GraphQLAnswers = {},
  session = new AuthSession(),
) {
  // The `!` holds because Store assigns it during the first render, before `store.getState` is
  // read below. Store is defined outside `tree`, so a rerender sees the same component type and
  // doesn't remount it.
  let store!: TheatreStore;
  function Store() {
    store = useTheatreStoreApi();
    return null;
  }
  const graphql = createTestGraphQLClient({
    PrefetchPlaybackAccessToken: { streamPlaybackAccessToken: token },
    ...answers,
  });
  const { platform, errors } = createTestPlatform();
  // Object.assign writes into this object, so changes add up: after change({ isLive: false }), a
  // later change({ playerMode: 'chat-only' }) still renders with isLive false.
  const current = { ...PROPS, ...props };
  const tree = (more: Partial<TheatrePlayerSurfaceProps>) => (
    <TheatreTrackingProvider>
      <TheatreStoreProvider>
        <Store />
        <TheatrePlayerSurface {...Object.assign(current, more)} />
      </TheatreStoreProvider>
    </TheatreTrackingProvider>
  );
  const screen = renderWithProviders(tree({}), { platform, session, graphql: graphql.client });
  await settle();
  return {
    ...screen,
    theatre: store.getState,
    errors,
    asked: () => graphql.asked.length,
    change: async (more: Partial<TheatrePlayerSurfaceProps>) => {
      screen.rerender(tree(more));
      await settle();
    },
  };
}

/**
 * The handler is looked up at the call, so the report goes to the current render's handler. `act`
 * applies the resulting updates and effects before the next line of the test.
 */
const report = (state: PlaybackState) => act(() => view.onPlaybackStateChanged({ state }));
/**
 * Empties the whole log but returns just play and pause. Other commands, such as a change of rate,
 * are lost with it, so check those before calling this.
 */
const taken = () => commands.splice(0).filter((command) => command === 'play' || command === 'pause');

/** Plays a cast device. Returns the function that connects the phone to it, or disconnects it. */
function playCastDevice(route: 'airplay' | 'receiver') {
  let state = 'notConnected';
  // getState is a closure over `state`, so a component that first asks after a change gets the
  // current value without having heard the event.
  const host = installFakeHost({ VexoraCast: { getState: () => state, getRoute: () => route } });
  return (next: boolean | 'connecting') => {
    // 'connecting' must be tested first, because as a non-empty string it would pass for true and
    // become 'connected'. The state is set before the event goes out, so a listener that asks the
    // host again finds the new value.
    state = next === 'connecting' ? next : next ? 'connected' : 'notConnected';
    act(() => host.emit(HOST_EVENTS.castState, { state }));
  };
}

it('TheatrePlayerSurface keeps one player and one load through gates, casting and other windows', async () => {
  const setCasting = playCastDevice('receiver');
  const { theatre, change } = await open({ gate: { ...OPEN, gateDataResolved: false } });
  expect(view.autoplay).toBe(false);
  taken();
  await change({ gate: OPEN });
  expect(taken()).toEqual(['play']);
  report('playing');
  await change({ gate: { ...OPEN, activeGate: 'mature' } });
  expect(taken()).toEqual(['pause']);
  report('paused');
  // The gate opens while the receiver has the stream. No play may follow, because the bridge is
  // also held for as long as the phone is on a receiver.
  setCasting(true);
  await change({ gate: OPEN, playerMode: 'casting' });
  expect(taken()).toEqual([]);
  setCasting(false);
  await change({ playerMode: 'audio-only', adIsPlaying: true });
  expect(taken()).toEqual(['play']);
  expect([mounts, loads]).toEqual([1, ['/api/channel/hls/orla.m3u8']]);
  // The gate and the receiver paused the player, but neither changed what the viewer wants, which
  // is what isPlaying keeps.
  expect(theatre().isPlaying).toBe(true);
  // Chat-only takes the content away, so the player unmounts, and the cleanup of a layout effect
  // puts the state back to 'idle'.
  await change({ playerMode: 'chat-only' });
  expect(theatre()).toMatchObject({ playbackState: 'idle', isPlaybackActive: false });
});

it('TheatrePlayerSurface in chat-only mode leaves the archive, and comes back to its place if the broadcast has ended', async () => {
  const { theatre, change } = await open();
  const rewind = () => act(() => theatre().setDvrContent({ vodId: '90201', offsetSeconds: -15 }));
  rewind();
  await change({ playerMode: 'chat-only' });
  expect(theatre().dvrContent).toBeNull();
  // The broadcast is still on, so the way back leads to the live stream and the archive is not
  // restored.
  await change({ playerMode: 'video' });
  expect(theatre().dvrContent).toBeNull();
  rewind();
  // The last report counts: the place restored below is 990, neither 985 nor the -15 with which
  // the archive was opened.
  act(() => view.onProgress({ position: 985, duration: 1000 }));
  act(() => view.onProgress({ position: 990, duration: 1000 }));
  await change({ isLive: false });
  await change({ playerMode: 'chat-only' });
  expect(theatre().dvrContent).toBeNull();
  // Drops the loads made so far, so that the last check would reveal a load of the finished live
  // stream on the way back.
  loads.length = 0;
  await change({ playerMode: 'video' });
  expect(theatre().dvrContent).toEqual({ vodId: '90201', offsetSeconds: 990 });
  // The live stream is over. The archive's address is still on its way.
  expect(loads).toEqual([]);
});

// Takes the same way into chat-only as the test above, but changes the channel before coming back.
// A place that survived this would open one channel's archive in the theatre of another.
it('TheatrePlayerSurface forgets the place in an archive with its channel', async () => {
  const { theatre, change } = await open();
  act(() => theatre().setDvrContent({ vodId: '90201', offsetSeconds: 60 }));
  await change({ isLive: false });
  await change({ playerMode: 'chat-only' });
  await change({ channelLogin: 'dorothea' });
  await change({ playerMode: 'video' });
  expect(theatre().dvrContent).toBeNull();
});

// On a receiver the viewer doesn't watch the phone's own load, so an ad in that load doesn't
// count. Over AirPlay the phone's load is what is shown, and the ad still does.
it.each([
  ['receiver', false],
  ['airplay', true],
] as const)(
  'TheatrePlayerSurface, with a "%s" connected, knows of an ad in its own load: %s',
  async (route, isKnown) => {
    const setCasting = playCastDevice(route);
    await open();
    const ad = { text: '{"CLASS":"vexora-stitched-ad","X-TV-VEXORA-AD-AD-SESSION-ID":"a"}' };
    act(() => view.onTextCue(ad));
    expect(isAdPlaying()).toBe(true);
    setCasting(true);
    // No new cue has come at this point: connecting a receiver is by itself enough to end the ad
    // that was known.
    expect(isAdPlaying()).toBe(isKnown);
    // As with the next channel, which loads paused.
    act(() => view.onTextCue(ad));
    expect(isAdPlaying()).toBe(isKnown);
    // Once the device is gone, the phone's cues count again, for the receiver as well.
    setCasting(false);
    act(() => view.onTextCue(ad));
    expect(isAdPlaying()).toBe(true);
  },
);

it('TheatrePlayerSurface goes on over AirPlay, which shows what the phone plays', async () => {
  const setCasting = playCastDevice('airplay');
  const { theatre, change } = await open();
  report('playing');
  taken();
  setCasting(true);
  await change({ playerMode: 'casting' });
  // An empty list also rules out a pause followed by a play, which would interrupt the picture.
  // Autoplay stays on, so a load made during AirPlay would start too.
  expect([taken(), view.autoplay]).toEqual([[], true]);
  // The viewer's own pause must still reach the phone's player, which is the source of the picture
  // on the other screen.
  act(() => theatre().setIsPlaying(false));
  expect(taken()).toEqual(['pause']);
});

it('TheatrePlayerSurface plays on until a cast device is connected, and is silent until that has gone for good', async () => {
  const setCasting = playCastDevice('receiver');
  await open();
  report('playing');
  taken();
  // Six changes, with the commands that follow each. The first 'connecting' does nothing, the
  // first connection pauses, and the final disconnection plays. Falling back from connected to
  // 'connecting' counts as still being on the receiver, so a short dropout doesn't start the sound
  // on the phone.
  const follows = (['connecting', true, 'connecting', true, 'connecting', false] as const).map((state) => {
    setCasting(state);
    return taken().join();
  });
  expect(follows).toEqual(['', 'pause', '', '', '', 'play']);
});

it('TheatrePlayerSurface distinguishes outside changes from the echo of its own commands', async () => {
  const { theatre } = await open();
  report('playing');
  taken();
  act(() => theatre().setIsPlaying(false));
  // The player sent this report before it received the command.
  report('playing');
  // The first pause follows the change in the store, the second answers the outdated report. The
  // surface repeats its command instead of taking that report for a viewer who pressed play.
  expect(taken()).toEqual(['pause', 'pause']);
  // This confirms the command. From here on a 'playing' can't be its echo, so the next one counts
  // as a change from outside and turns isPlaying on.
  report('paused');
  expect(theatre().isPlaying).toBe(false);
  // Somebody presses play on a headset.
  report('playing');
  expect(theatre().isPlaying).toBe(true);
  // The pause that follows is put down to the app being left. The wish to play stays, nothing is
  // sent in the background, and the return sends a single play.
  app.moveTo('background');
  report('paused');
  expect([theatre().isPlaying, taken()]).toEqual([true, []]);
  act(() => app.moveTo('active'));
  expect(taken()).toEqual(['play']);
});

/** Where the stream is when the phone pauses it. */
const PLACES = {
  'in view': {},
  'behind a dialog': { state: 'inactive' },
  'as sound': { state: 'background', isSoundAllowed: true },
  'in picture-in-picture': { state: 'background', pip: 'active' },
  'over AirPlay': { state: 'background', castState: 'connected' },
  'nowhere, because the app was left': { state: 'background' },
} as const;

// The last column says what ends the pause. 'phone' means that the player reports 'playing' again
// by itself, as after a call. 'viewer' means that the pause lasts until somebody presses play.
// 'return' means that coming back to the app plays the stream, since the pause is blamed on
// leaving it.
it.each<
  [where: keyof typeof PLACES, what: 'call' | 'headphones out', whoResumes: 'phone' | 'viewer' | 'return']
>([
  ['in view', 'call', 'phone'],
  ['in view', 'headphones out', 'viewer'],
  ['behind a dialog', 'call', 'phone'],
  ['behind a dialog', 'headphones out', 'viewer'],
  ['as sound', 'call', 'phone'],
  ['as sound', 'headphones out', 'viewer'],
  ['in picture-in-picture', 'call', 'phone'],
  ['in picture-in-picture', 'headphones out', 'viewer'],
  ['over AirPlay', 'headphones out', 'viewer'],
  ['nowhere, because the app was left', 'headphones out', 'return'],
])('TheatrePlayerSurface, %s, after "%s": the %s resumes', async (where, what, whoResumes) => {
  // The cast gives the places one common shape. An entry of PLACES has just the fields that matter
  // to it, and the defaults fill in an app in front with neither picture-in-picture nor a cast
  // device.
  const {
    state = 'active',
    pip = 'inactive',
    castState = 'notConnected',
    isSoundAllowed = false,
  } = { ...PLACES[where] } as {
    state?: LifecycleState;
    pip?: string;
    castState?: string;
    isSoundAllowed?: boolean;
  };
  // The setting can allow the sound only while headphones are in.
  let hasHeadphones = true;
  installFakeHost({
    VexoraRNBackgroundAudio: {
      isBackgroundAudioAllowed: () => isSoundAllowed && hasHeadphones,
      setAudioOnlyRendition: () => true,
    },
    VexoraPictureInPicture: { getState: () => pip },
    VexoraCast: { getState: () => castState, getRoute: () => 'airplay' },
  });
  const { theatre } = await open();
  report('playing');
  act(() => app.moveTo(state));
  taken();
  // Set before the pause is reported. For 'as sound', background audio is then already forbidden
  // when the surface learns of the pause, and it must still count as the viewer's pause rather
  // than as the app having been left.
  hasHeadphones = what === 'call';
  report('paused');
  if (what === 'call') report('playing');
  // Closing the dialog must not start a stream that lost its headphones, so the check below
  // expects no command here either.
  if (state === 'inactive') act(() => app.moveTo('active'));
  // True for 'return' as well: the stream is silent there, but the wish to play has survived.
  const isPlaying = whoResumes !== 'viewer';
  expect([theatre().isPlaying, taken()]).toEqual([isPlaying, []]);
  if (!isPlaying) {
    // The viewer presses play outside the app, such as on the lock screen.
    act(() => theatre().setIsPlaying(true));
    expect(taken()).toEqual(['play']);
    // The player obeys and is then paused from outside a second time. The return below must send
    // nothing, which shows that this later pause lasts as the first one did.
    report('playing');
    report('paused');
  }
  act(() => app.moveTo('active'));
  expect(taken()).toEqual(whoResumes === 'return' ? ['play'] : []);
});

// The third column lists the commands sent from the lock screen on. On Android they wait while the
// app is in the background, so the last of them must match the player's state: 'play' for the
// viewer, 'pause' when the stream stops again, and another 'play' if a call was the cause. In
// picture-in-picture the first one is enough.
it.each([
  ['android', 'headphones out', ['play', 'pause']],
  ['android', 'call', ['play', 'pause', 'play']],
  // There the player has received the command at once, and a pause now would outlast a call.
  ['ios', 'headphones out', ['play']],
  ['android in picture-in-picture', 'call', ['play']],
] as const)(
  'TheatrePlayerSurface, %s, lock screen, then "%s": the last command that waits is right',
  async (where, what, sent) => {
    vi.spyOn(Platform, 'OS', 'get').mockReturnValue(where === 'ios' ? 'ios' : 'android');
    installFakeHost({
      VexoraRNBackgroundAudio: { isBackgroundAudioAllowed: () => true, setAudioOnlyRendition: () => true },
      VexoraPictureInPicture: { getState: () => (where.includes('picture') ? 'active' : 'inactive') },
    });
    const { theatre } = await open();
    report('playing');
    act(() => app.moveTo('background'));
    // Pauses the stream first, so that setting isPlaying to true below is a real change and sends
    // a command.
    report('paused');
    taken();
    act(() => theatre().setIsPlaying(true));
    report('playing');
    report('paused');
    if (what === 'call') report('playing');
    expect(taken()).toEqual(sent);

    // Nothing waits any more, so a call in front needs no command.
    act(() => app.moveTo('active'));
    report('paused');
    report('playing');
    expect(taken()).toEqual([]);
  },
);

/**
 * By default a network error, which the player retries without the viewer seeing an error. With
 * `false` it is final and turns the state to 'error'.
 */
const fail = (isNetwork = true) =>
  act(() => view.onPlayerError({ isAuth: false, isNetwork, message: 'lost', code: 2 }));

// Strings are reports and numbers are milliseconds between them. A pause belongs to a failure,
// stall or load if it comes together with it, otherwise somebody has paused. So 'paused', 'error'
// keeps playing, but with 5000 ms between them the pause stands. Likewise a second 'paused' at the
// same instant is a repetition, while one that comes 100 ms later is a real pause.
it.each<[what: string, reports: (PlaybackState | 'error' | number)[], isPlaying: boolean]>([
  ['that fails, and says so late', ['paused', 'error'], true],
  ['that fails, and says so first', ['error', 'paused'], true],
  ['that stalls in a tunnel, and fails there', ['buffering', 'paused', 30_000, 'error', 'paused'], true],
  ['whose stream breaks off', ['paused', 'ended'], true],
  ['whose stream has broken off', ['ended', 'paused'], true],
  ['that begins each load with a pause', ['loading', 'paused', 5000, 'error'], true],
  ['that fails, and says everything twice', ['error', 'error', 'paused', 'paused'], true],
  ['that stalls, and says everything twice', ['buffering', 'buffering', 'paused', 'paused'], true],
  ['that moves to another screen', ['paused', 'loading'], true],
  ['without headphones, which fails later', ['paused', 5000, 'error', 'paused'], false],
  ['without headphones after a stall', ['buffering', 5000, 'paused'], false],
  ['without headphones right after a stall', ['buffering', 'paused', 100, 'paused'], false],
])('TheatrePlayerSurface and a player %s: %j', async (_what, reports, isPlaying) => {
  let now = 100_000;
  // The clock moves only when the test adds to `now`, so reports without a number between them
  // share the same instant.
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  const { theatre } = await open();
  report('playing');
  // A minute of play separates the reports under test from the opening load, which could otherwise
  // explain a pause.
  now += 60_000;
  for (const each of reports) {
    if (typeof each === 'number') now += each;
    else if (each === 'error') fail();
    else report(each);
  }
  // Both values are checked because they must agree: a pause that lasts shows as 'paused', and one
  // that passes must not appear in the state at all.
  expect([theatre().isPlaying, theatre().playbackState === 'paused']).toEqual([isPlaying, !isPlaying]);
  // The next load goes on, unless somebody has paused.
  await settle();
  now += 5000;
  taken();
  // A new load must respect the outcome: it gets a play if the wish stands, while after a real
  // pause it gets no command and autoplay is off.
  report('loading');
  await settle();
  expect([taken(), view.autoplay]).toEqual([isPlaying ? ['play'] : [], isPlaying]);
});

it('TheatrePlayerSurface shows that a stream has failed, also if the player then says that it is paused', async () => {
  const { theatre } = await open();
  report('playing');
  fail(false);
  await settle();
  report('paused');
  expect(theatre().playbackState).toBe('error');
});

// In the second row the pause arrives while the app still counts as active, so it can be explained
// only by the 'background' that follows.
it.each<[string, (PlaybackState | LifecycleState)[]]>([
  ['is left', ['background', 'paused']],
  ['is left, and tells it late', ['paused', 'background']],
  ['is left during a stall', ['buffering', 'background', 'paused']],
])('TheatrePlayerSurface plays on after a return when the app %s', async (_how, steps) => {
  const { theatre } = await open();
  report('playing');
  taken();
  for (const step of steps) {
    if (step === 'background') act(() => app.moveTo(step));
    else report(step as PlaybackState);
  }
  act(() => app.moveTo('active'));
  expect([theatre().isPlaying, taken()]).toEqual([true, ['play']]);
});

it('TheatrePlayerSurface doesn’t re-render on a progress report', async () => {
  const { theatre } = await open();
  report('playing');
  // Counts renders of the fake view, so the check fails if a progress report causes a render that
  // reaches the player.
  const before = renders;
  act(() => view.onProgress({ position: 12, duration: 0 }));
  expect([theatre().playbackPosition, renders]).toEqual([12, before]);
});

it('TheatrePlayerSurface plays the archive while the viewer rewinds, and the broadcast again at its end', async () => {
  const { theatre, change } = await open();
  report('playing');
  const rewind = async () => {
    act(() => theatre().setDvrContent({ vodId: '9001', offsetSeconds: -30 }));
    await settle();
  };
  // The archive's token is requested through the global fetch, not through the test GraphQL
  // client, so it needs its own stub.
  vi.stubGlobal('fetch', async () => Response.json({ data: { videoPlaybackAccessToken: token } }));
  await rewind();
  act(() => theatre().setDvrPlaybackRate(2));
  expect([loads.at(-1), commands.at(-1)]).toEqual(['/vod/9001.m3u8', 'setPlaybackRate 2']);
  report('ended');
  await settle();
  // The end of the archive leads back to the live stream in the same player, and the rate of 2
  // that was chosen for the archive goes back to 1.
  expect([theatre().dvrContent, loads.at(-1), commands.at(-1), mounts]).toEqual([
    null,
    '/api/channel/hls/orla.m3u8',
    'setPlaybackRate 1',
    1,
  ]);
  // The broadcast ends first.
  await rewind();
  // Now there is no live stream to go back to, yet the end of the archive must clear dvrContent
  // all the same.
  await change({ isLive: false });
  report('ended');
  expect(theatre().dvrContent).toBeNull();
  vi.unstubAllGlobals();
});

it('TheatrePlayerSurface goes back to the live stream when its archive is closed to the viewer', async () => {
  const { theatre } = await open();
  report('playing');
  // Value and signature are present, so the reason code alone makes this a refusal.
  const refusal = { ...token, authorization: { forbiddenReasonCode: 'SUB_ONLY' } };
  vi.stubGlobal('fetch', async () => Response.json({ data: { videoPlaybackAccessToken: refusal } }));
  act(() => theatre().setDvrContent({ vodId: '9001', offsetSeconds: -30 }));
  await vi.waitFor(() => expect(theatre().dvrContent).toBeNull());
  await settle();
  // The refusal must not remain as playerError, because a blocking error holds playback and would
  // stop the live stream as well.
  expect([theatre().playerError, view.autoplay, loads.at(-1)]).toEqual([
    null,
    true,
    '/api/channel/hls/orla.m3u8',
  ]);
  vi.unstubAllGlobals();
});

it('TheatrePlayerSurface shows that it is loading while the archive’s address is fetched', async () => {
  const { theatre, queryByTestId } = await open({ hasPlayed: true });
  const isLoading = () => queryByTestId('theatre-video-loading-spinner') !== null;
  report('playing');
  act(() => view.onFirstFrame(undefined));
  expect(isLoading()).toBe(false);
  // A promise that never settles keeps the address on its way for the rest of the test.
  vi.stubGlobal('fetch', () => new Promise(noop));
  act(() => theatre().setDvrContent({ vodId: '9001', offsetSeconds: -30 }));
  // The state stays, by which the screen stays on.
  expect([isLoading(), theatre().playbackState]).toEqual([true, 'playing']);
  act(() => view.onFirstFrame(undefined));
  expect(isLoading()).toBe(false);
  vi.unstubAllGlobals();
});

it('TheatrePlayerSurface keeps its player through raids, and notes the load that Android holds back', async () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  const { theatre, change } = await open();
  report('playing');
  await change({ channelLogin: 'pax' });
  expect([mounts, loads.at(-1), theatre().heldLoad]).toEqual([1, '/api/channel/hls/pax.m3u8', null]);
  act(() => app.moveTo('background'));
  await change({ channelLogin: 'juniper' });
  // Read from the view after the change, since heldLoad must describe the very load that the
  // player was given: the same key, play session and address.
  const { playbackKey, playSessionId, sourceUrl = '' } = view;
  expect(theatre().heldLoad).toEqual({ playbackKey, playSessionId, sourceUrl });
  expect([mounts, new URL(sourceUrl).pathname]).toEqual([1, '/api/channel/hls/juniper.m3u8']);
});

it('TheatrePlayerSurface leaves a rewound stream to the host in the background: it would load it from the start', async () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  vi.stubGlobal('fetch', async () => Response.json({ data: { videoPlaybackAccessToken: token } }));
  const { theatre } = await open();
  act(() => theatre().setDvrContent({ vodId: '9001', offsetSeconds: -30 }));
  await settle();
  report('playing');
  act(() => app.moveTo('background'));
  // Kept to recognise the reload after the failure. Without waiting for a new key, the null below
  // could simply mean that no load had been made yet.
  const { playbackKey } = view;
  fail();
  await vi.waitFor(() => expect(view.playbackKey).not.toBe(playbackKey));
  expect(theatre().heldLoad).toBeNull();
  vi.unstubAllGlobals();
});

it('TheatrePlayerSurface plays on in the background after a call, also if the stream was loaded again during it', async () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  installFakeHost({ VexoraRNBackgroundAudio: { isBackgroundAudioAllowed: () => true } });
  const { theatre, change } = await open();
  report('playing');
  act(() => app.moveTo('background'));
  report('paused');
  // Background sound is allowed here, so this pause counts at once, unlike one that comes from
  // leaving the app.
  expect(theatre().isPlaying).toBe(false);
  // The reload falls into the call. The 'playing' after it must still be heard as the end of the
  // call and turn isPlaying back on, and the return then has nothing to send.
  await change({ attempt: 1 });
  report('loading');
  // The call is over.
  report('playing');
  expect(theatre().isPlaying).toBe(true);
  taken();
  act(() => app.moveTo('active'));
  expect(taken()).toEqual([]);
});

it('TheatrePlayerSurface hears the player that goes on in the background after a break, until Android replaces it', async () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  installFakeHost({ VexoraRNBackgroundAudio: { isBackgroundAudioAllowed: () => true } });
  let now = 100_000;
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  // The answer below is a function that reads this variable at each request, so a test can change
  // what the next token request returns.
  let streamPlaybackAccessToken: object | null = token;
  const { theatre, change } = await open(
    {},
    { PrefetchPlaybackAccessToken: () => ({ streamPlaybackAccessToken }) },
  );
  report('playing');
  const { playSessionId } = view;
  act(() => app.moveTo('background'));
  report('ended');
  now += 5000;
  // The stream has ended and is loaded again in the background. The player stays mounted, and the
  // new load, with a play session of its own, is noted as held.
  await change({ attempt: 1 });
  expect([mounts, theatre().heldLoad?.playbackKey]).toEqual([1, view.playbackKey]);
  expect(view.playSessionId).not.toBe(playSessionId);
  // An engine's first word about a new load.
  report('paused');
  expect(theatre().isPlaying).toBe(true);
  for (const state of ['loading', 'playing', 'ended'] as const) report(state);

  // No token means offline. The player must outlast this too: when the token is back, its reports
  // still count, so the final 'paused' is taken for a real pause.
  streamPlaybackAccessToken = null;
  await change({ attempt: 2 });
  expect(theatre().effectivePlayerErrorReason).toBe('offline');
  streamPlaybackAccessToken = token;
  await change({ attempt: 3 });
  report('playing');
  report('paused');
  expect([mounts, theatre().playbackState, theatre().isPlaying]).toEqual([1, 'paused', false]);

  // In front, the next attempt does replace the player, which the background had put off.
  act(() => app.moveTo('active'));
  await change({ attempt: 4 });
  expect(mounts).toBe(2);
});

it('TheatrePlayerSurface hears the next broadcast, too, that begins in the background', async () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('android');
  installFakeHost({ VexoraRNBackgroundAudio: { isBackgroundAudioAllowed: () => true } });
  let streamPlaybackAccessToken: object | null = token;
  const { theatre, change } = await open(
    {},
    { PrefetchPlaybackAccessToken: () => ({ streamPlaybackAccessToken }) },
  );
  report('playing');
  act(() => app.moveTo('background'));
  report('ended');
  // The app tries again before it hears that the broadcast is over.
  streamPlaybackAccessToken = null;
  await change({ attempt: 1 });
  await change({ isLive: false });
  // `view` has received props without an address, so the player is still mounted and waits for the
  // next broadcast. That is why the count below is still 1.
  expect(view.sourceUrl).toBeUndefined();
  streamPlaybackAccessToken = token;
  await change({ isLive: true });
  report('playing');
  expect([mounts, theatre().heldLoad?.playbackKey]).toEqual([1, view.playbackKey]);

  // The same end of a broadcast, but the app comes to the front before the next one begins, which
  // then gets a new player.
  streamPlaybackAccessToken = null;
  await change({ attempt: 2 });
  await change({ isLive: false });
  act(() => app.moveTo('active'));
  streamPlaybackAccessToken = token;
  await change({ isLive: true });
  expect([mounts, view.sourceUrl]).toEqual([2, expect.stringContaining('orla.m3u8')]);
});

it('TheatrePlayerSurface shows no empty line of captions that roll up, and ends them with an empty text', async () => {
  const { theatre } = await open();
  // The cue in the store is a list of lines. 'Left it is.\n' splits into a line and an empty rest,
  // and the rest is dropped.
  const cueOf = (text: string) => {
    act(() => view.onTextCue({ text }));
    return theatre().captionCue;
  };
  expect(cueOf('Left it is.\n')).toEqual(['Left it is.']);
  expect(cueOf('Left it is.\nHold on.')).toEqual(['Left it is.', 'Hold on.']);
  expect(cueOf('')).toBeNull();
});

it('TheatrePlayerSurface shows no error while the player tries again', async () => {
  const { theatre, errors } = await open();
  report('playing');
  act(() => view.onPlayerError({ isAuth: false, isNetwork: true, message: 'timeout', code: 2 }));
  // The second value shows that the passing error isn't reported to the platform either.
  expect([theatre().playerError, errors]).toEqual([null, []]);
});

it('TheatrePlayerSurface reports a final error, and starts over with a new token or channel', async () => {
  const { theatre, errors, asked, change } = await open();
  report('playing');
  // Qualities and captions are set here so that the change of channel at the end has something to
  // clear.
  act(() => theatre().setQualities({ names: ['720p'], auto: true }));
  act(() => theatre().setCaptionsAvailable(true));
  // Hides the file's own `fail`, because the report must carry this code, as the string '4' in its
  // tag.
  const fail = () =>
    act(() => view.onPlayerError({ isAuth: false, isNetwork: false, message: 'codec', code: 4 }));
  fail();
  expect(theatre()).toMatchObject({ playbackState: 'error', effectivePlayerErrorReason: 'unknown' });
  expect(errors).toMatchObject([{ report: { tags: { vx_channel: 'orla', vx_player_error_code: '4' } } }]);

  await change({ attempt: 1 });
  // After a final error the new attempt takes a second player and asks for a second token.
  expect([mounts, asked()]).toEqual([2, 2]);
  expect(view.autoplay).toBe(true);
  fail();
  // The broadcast has ended, and the next one begins.
  await change({ isLive: false });
  await change({ isLive: true });
  expect([mounts, theatre().playerError, view.autoplay]).toEqual([3, null, true]);
  fail();
  await change({ channelLogin: 'pax' });
  expect(theatre()).toMatchObject({ playerError: null, qualities: null, playbackState: 'idle' });
  expect(theatre().captionsAvailable).toBe(false);
  expect([view.autoplay, loads.at(-1)]).toEqual([true, '/api/channel/hls/pax.m3u8']);
});

it('TheatrePlayerSurface plays nothing while the channel is offline, until it goes live', async () => {
  let streamPlaybackAccessToken: object | null = null;
  // While the channel's data is loading, it may still turn out to be live, so a token is requested
  // although isLive is false. The empty answer gives 'offline' without mounting a player.
  const { theatre, change } = await open(
    { isChannelLoading: true, isLive: false },
    { PrefetchPlaybackAccessToken: () => ({ streamPlaybackAccessToken }) },
  );
  expect([mounts, theatre().effectivePlayerErrorReason]).toEqual([0, 'offline']);
  await change({ isChannelLoading: false });
  streamPlaybackAccessToken = token;
  await change({ isLive: true });
  expect([mounts, theatre().effectivePlayerErrorReason]).toEqual([1, null]);
});

it('TheatrePlayerSurface lets the player find out why a channel is forbidden', async () => {
  const forbidden = { ...token, authorization: { isForbidden: true, forbiddenReasonCode: 'SUB_ONLY' } };
  // Both the GraphQL client and the stubbed fetch answer from this variable, so they can't
  // disagree about the viewer's rights.
  let streamPlaybackAccessToken = forbidden as object;
  vi.stubGlobal('fetch', async () => Response.json({ data: { streamPlaybackAccessToken } }));
  const session = new AuthSession();
  const { theatre } = await open(
    {},
    { PrefetchPlaybackAccessToken: () => ({ streamPlaybackAccessToken }) },
    session,
  );
  await vi.waitFor(() => expect(theatre().effectivePlayerErrorReason).toBe('sub_only'));
  expect(loads).toEqual([]);
  streamPlaybackAccessToken = token;
  // The login alone brings a new token and the first load. No new attempt is needed.
  act(() => session.setToken('a subscriber'));
  await settle();
  expect([theatre().playerError, loads.length]).toEqual([null, 1]);

  // The stream plays, and somebody logs in who may not watch it.
  report('playing');
  // Changed before the login, because the login is what triggers the next request.
  streamPlaybackAccessToken = forbidden;
  act(() => session.setToken('a banned viewer'));
  await vi.waitFor(() => expect(theatre().effectivePlayerErrorReason).toBe('sub_only'));
  vi.unstubAllGlobals();
});

// A login can lift AUTHZ_NOT_LOGGED_IN, so the stream is loaded a second time. It can't lift
// AUTHZ_GEO, and a reload would only interrupt the picture.
it.each([
  ['again for a guest who logs in, if that unlocks qualities', 'AUTHZ_NOT_LOGGED_IN', 2],
  ['once if it doesn’t', 'AUTHZ_GEO', 1],
])('TheatrePlayerSurface loads the stream %s', async (_, reason, expected) => {
  const session = new AuthSession();
  const { theatre } = await open({}, {}, session);
  report('playing');
  const unavailable = { name: '1080p60', height: 1080, filterReasons: [], authReasons: [reason] };
  act(() => theatre().setQualities({ names: ['480p'], auto: true, unavailableQualities: [unavailable] }));
  act(() => session.setToken('a viewer'));
  // Waits twice, so that an unwanted load in the second row would still be counted if it came
  // late.
  await settle();
  await settle();
  expect(loads.length).toBe(expected);
});
