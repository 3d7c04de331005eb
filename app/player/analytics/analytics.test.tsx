/*
 * Exercises the player's analytics from the engine's raw events to the names and properties that
 * reach `track`. Recording analytics collect the sent events, a fake host stands in for the native
 * modules, and a tracking store supplies the channel and player. The session tests drive a whole
 * view through content, playback and app-state changes, where the order of calls decides which
 * events are expected. The rest check the property builders, the feed's end-of-view hook and the
 * sink for a detached picture-in-picture window.
 */
import { render, renderHook } from '@testing-library/react';
import { describe, expect, it, vi } from 'vitest';
import { HOST_EVENTS } from '#app/host';
import { createRecordingAnalytics, installFakeHost } from '#test/kit';
import { setAdvertisingId } from '../ads/identifiers';
import type { NativeAnalyticsEvent } from '../view/native-view';
import { registerDetachedPipAnalyticsSink } from './detached-pip';
import type { PlayerAnalyticsConfig } from './forwarded-properties';
import { buildNativeAnalyticsForwarder } from './forwarder';
import { getPowerStateSnapshot } from './power-state';
import { createNativePlayerAnalyticsSession } from './session';
import {
  buildPlayerTrackingProps,
  createVideoPlayerTrackingStore,
  PlayerTrackingStoreProvider,
  usePlayerTrackingStoreContextOrNull,
} from './tracking-store';
import { buildClipVideoEndProperties, buildVideoEndProperties, useFeedVideoEndTracker } from './video-end';
import type { EffectivePlayback } from './video-play-lifecycle';
import {
  buildResumeVideoPlayProperties,
  emitCountedViewCompanionEvents,
  VIDEO_PLAY_PROPERTY_NAMES,
} from './video-play-properties';

/**
 * Builds an engine event of view p1. nativeKavelEnabled defaults to false because the forwarder
 * drops events that carry true; `more` comes last, so a test can override it.
 */
const event = (
  name: string,
  properties = {},
  more: Partial<NativeAnalyticsEvent> = {},
): NativeAnalyticsEvent => ({
  name,
  properties,
  playSessionId: 'p1',
  occurredAtMs: 1000,
  nativeKavelEnabled: false,
  ...more,
});

/**
 * Gives each test its own recorder and store. The channel and player set here are what the
 * anonymous video-play depends on, so a test changes the store afterwards to suppress that event.
 */
function setUp(config: Partial<PlayerAnalyticsConfig> = {}) {
  const { track, events } = createRecordingAnalytics();
  const trackingStore = createVideoPlayerTrackingStore();
  trackingStore.set({ channelLogin: 'mira', channelID: '7', player: 'mobile_player' });
  return { events, trackingStore, config: { track, trackingStore, ...config } };
}

describe('buildNativeAnalyticsForwarder', () => {
  it('forwards known events, with the app’s properties overriding the engine’s', () => {
    const { events, trackingStore, config } = setUp({
      contentKind: 'clip',
      clipSlug: 'slug',
      autoplayed: () => true,
    });
    const forward = buildNativeAnalyticsForwarder(config);
    forward(
      event('minute-watched', { vid_width: 10, vid_height: 20, channel: 'engine', device_model: 'engine' }),
    );
    // This event has an unknown name and the next is marked as handled natively, so neither is
    // forwarded and the recorder holds just the first.
    forward(event('something_else'));
    forward(event('minute-watched', {}, { nativeKavelEnabled: true }));
    expect(events).toHaveLength(1);
    expect(events[0]).toMatchObject({
      event: 'clips_minute_watched',
      properties: {
        channel: 'mira',
        play_session_id: 'p1',
        clip_slug: 'slug',
        vod_type: 'clip',
        autoplayed: true,
      },
    });
    // An engine property that isn't declared for the event is dropped, while the engine's video
    // size is copied into the tracking store.
    expect(events[0]?.properties).not.toHaveProperty('device_model');
    expect(trackingStore.get()).toMatchObject({ videoWidth: 10, videoHeight: 20 });
  });

  // The columns are a name, changes to the config, changes to the store, and whether the anonymous
  // event is expected.
  it.each([
    ['a live view', {}, {}, true],
    ['no clip', { contentKind: 'clip' }, {}, false],
    ['no preview', {}, { player: 'mobile_feed' }, false],
    ['no unknown channel', {}, { channelID: '' }, false],
  ] as const)('tracks the anonymous video-play of %s', (_name, config, tracked, expected) => {
    const { events, trackingStore, config: full } = setUp(config);
    trackingStore.set(tracked);
    // The id lives in a module-wide store rather than in the one from setUp, so the test sets it
    // for itself.
    setAdvertisingId('00000000-0000-0000-0000-000000000000');
    buildNativeAnalyticsForwarder(full)(event('video-play', { idfa: 'x', unheard_of: 1, quality: '720p' }));
    expect(events[0]?.properties).toMatchObject({ quality: '720p' });
    expect(events[0]?.properties).not.toHaveProperty('unheard_of');
    expect(events[0]?.properties).not.toHaveProperty('idfa');
    // `find` gives undefined when no anonymous event was sent, so one assertion covers both
    // outcomes. toEqual also rejects extra properties with a value, which keeps this event down to
    // the five listed.
    const anonymous = events.find(({ event: name }) => name === 'video_play_anon');
    expect(anonymous?.properties).toEqual(
      expected
        ? { channel: 'mira', channel_id: '7', game: '', play_session_id: 'p1', player: 'mobile_player' }
        : undefined,
    );
  });
});

describe('createNativePlayerAnalyticsSession', () => {
  function watch() {
    const { events, trackingStore, config } = setUp();
    // One mutable object: `move` changes its state, and getContinuation hands the session the same
    // object, so both agree on the current playback.
    const playback: EffectivePlayback = { source: 'local', state: 'playing', adIsPlaying: false };
    const onCountedViewStarted = vi.fn();
    // The session needs requestSnapshot before it exists itself, so the callback goes through this
    // variable, which gets its real body once the session is made.
    let answer = (_requestId: string) => {};
    const session = createNativePlayerAnalyticsSession({
      ...config,
      policy: { countMode: 'once', tracksHiddenTime: true },
      declaredVideoPlayProperties: VIDEO_PLAY_PROPERTY_NAMES,
      // The first view takes p1 from onContentChanged, so p2 in an event shows that the session
      // began a new view by itself.
      mintPlaySessionId: () => 'p2',
      getContinuation: () => playback,
      requestSnapshot: (requestId) => answer(requestId),
      reportAnomaly() {},
      onCountedViewStarted,
      nowMs: () => 5000,
    });
    // Answers within the request, echoing its id so that the session can match the snapshot to
    // what it asked for.
    answer = (requestId) => session.onAnalyticsSnapshot({ requestId, quality: '360p', averageBitrate: 9 });
    session.onContentChanged('live:mira:1', 'p1');
    // Updates the shared playback before notifying, so that the session doesn't read the old state
    // while it handles the transition.
    const move = (state: EffectivePlayback['state']) => {
      playback.state = state;
      session.onPlaybackTransition({ state, occurredAtMs: 5000 }, 'local');
    };
    // Empties the recorder as it reads, so each expectation covers only the events since the one
    // before.
    const names = () => events.splice(0).map(({ event: name }) => name);
    return { session, events, names, move, onCountedViewStarted, trackingStore };
  }

  it('counts a view once, and reports pauses itself', () => {
    const { session, names, move, onCountedViewStarted } = watch();
    session.onSdkAnalyticsEvent(event('video-play'));
    session.onSdkAnalyticsEvent(event('video-play'));
    expect(names()).toEqual(['video-play', 'video_play_anon']);
    expect(onCountedViewStarted.mock.calls).toEqual([['p1']]);
    // The engine's own pause event adds nothing: the single video_pause below comes from the
    // transitions, and the repeated pause is not reported twice.
    session.onSdkAnalyticsEvent(event('video_pause'));
    move('paused');
    move('paused');
    move('playing');
    expect(names()).toEqual(['video_pause', 'video_resume']);
    // The view was playing again, so the next pause is a real change; it stays unreported because
    // the app is in the background.
    session.onAppStateChanged('background');
    move('paused');
    expect(names()).toEqual([]);
  });

  it('begins a new view after a break, with a fresh snapshot and without the old view’s load times', () => {
    const { session, events, move, onCountedViewStarted, trackingStore } = watch();
    session.onSdkAnalyticsEvent(
      event('video-play', { quality: '720p', backend: 'engine', time_to_first_frame: 4 }),
    );
    // The order matters: playback pauses, the app leaves and returns, and only the next play
    // starts view p2.
    move('paused');
    session.onAppStateChanged('background');
    session.onAppStateChanged('active');
    // Clears the array in place, because the recorder keeps writing to this same array.
    events.length = 0;
    move('playing');
    // The snapshot's 360p replaces the first view's 720p, while backend, which the snapshot lacks,
    // carries over from the first view's event.
    expect(events[0]).toMatchObject({
      event: 'video-play',
      properties: { play_session_id: 'p2', quality: '360p', backend: 'engine', from_app_foreground: true },
    });
    expect(events[0]?.properties).not.toHaveProperty('time_to_first_frame');
    expect(onCountedViewStarted).toHaveBeenLastCalledWith('p2');
    expect(trackingStore.get().playSessionID).toBe('p2');
    // The pause belonged to the view before.
    expect(events.map(({ event: name }) => name)).not.toContain('video_resume');
  });
});

it('buildResumeVideoPlayProperties copies only what is still true of the first view', () => {
  // Supplies a complete request for resuming a live view. `input` is spread last, so a case names
  // only what it varies.
  const build = (input: object) =>
    buildResumeVideoPlayProperties({
      appProperties: {},
      powerState: {},
      request: { playSessionId: 'p2', timeSpentHiddenMs: 59_999 },
      policy: { tracksHiddenTime: true },
      contentKind: 'live',
      clientTimeMillis: 1,
      declaredProperties: VIDEO_PLAY_PROPERTY_NAMES,
      ...input,
    });
  // What a resumed view reports without engine data. Hidden time is cut to whole seconds, so
  // 59,999 ms gives 59, not 60.
  const base = {
    play_session_id: 'p2',
    from_app_foreground: true,
    time_spent_hidden: 59,
    client_time_millis: 1,
  };
  const latest = { properties: { cluster: 'new' }, occurredAtMs: 10 };
  // From the first view's template only backend survives; cluster may have changed since, and
  // login isn't copied.
  expect(build({ sdkTemplate: { cluster: 'old', backend: 'b', login: 'x' } })).toEqual({
    ...base,
    backend: 'b',
  });
  // The latest properties date from 10 ms. Playback that resumed at 11 makes them stale, while a
  // resume at exactly 10 still accepts them.
  expect(build({ latestSdkProperties: latest, resumePlayingAtMs: 11 })).toEqual(base);
  expect(build({ latestSdkProperties: latest, resumePlayingAtMs: 10 })).toEqual({ ...base, cluster: 'new' });
  // The ratio is height by width: 720 / 1280 = 0.5625. A volume of 0 counts as muted even though
  // the flag says false.
  expect(build({ snapshot: { videoWidth: 1280, videoHeight: 720, volume: 0, muted: false } })).toMatchObject({
    aspect_ratio: 0.5625,
    muted: true,
  });
  // With a width of 0 there is no ratio, so the property is left out rather than sent as infinity.
  expect(build({ snapshot: { videoWidth: 0, videoHeight: 720 } })).not.toHaveProperty('aspect_ratio');
});

it('emitCountedViewCompanionEvents sends the stream’s tags and collaborators with a counted view', () => {
  const { track, events } = createRecordingAnalytics();
  const reportError = vi.fn();
  const context = { playerType: 'mobile_player', freeformTags: [{ name: 'a' }, { name: 'b' }] };
  // The organizer has no broadcastId here, so only the tags are sent, with their names as a JSON
  // list in text.
  emitCountedViewCompanionEvents({ track, context: { ...context, costreamOrganizer: { channelId: '1' } } });
  expect(events.map(({ event: name, properties }) => [name, properties.freeform_tag_stream])).toEqual([
    ['play_session_tags', '["a","b"]'],
  ]);
  const failing = vi.fn(() => {
    throw new Error('full');
  });
  const costreamOrganizer = { channelId: '1', broadcastId: '2' };
  // With the broadcastId there are two events to send. The first failure must not stop the second,
  // and each error goes to reportError instead of the caller.
  emitCountedViewCompanionEvents({ track: failing, context: { ...context, costreamOrganizer }, reportError });
  expect(failing).toHaveBeenCalledTimes(2);
  expect(reportError).toHaveBeenCalledTimes(2);
});

// An unrecognised thermal state becomes "unknown", but an empty one is omitted. 57.6 percent
// rounds to 58, while 100.4 is omitted although it would round to 100. A lowPowerMode of 1 isn't a
// boolean, and a reply that isn't an object yields nothing.
it.each([
  [
    { thermalState: 'hot', batteryPercent: 57.6 },
    { thermalState: 'unknown', batteryPercent: 58 },
  ],
  [{ thermalState: '', batteryPercent: 100.4, lowPowerMode: 1 }, {}],
  ['nonsense', {}],
])('getPowerStateSnapshot reads the power state %j', (told, expected) => {
  installFakeHost({ VexoraBattery: { getPowerState: () => told } });
  expect(getPowerStateSnapshot()).toEqual(expected);
});

it('buildPlayerTrackingProps omits unknown values, and the store is null outside its provider', () => {
  // The game id is sent as a number, and text that isn't one is omitted. The two flags add no
  // property here.
  expect(buildPlayerTrackingProps({ hasPlayed: true, followCTAVisible: false, gameID: '509658' })).toEqual({
    game_id: 509658,
  });
  expect(buildPlayerTrackingProps({ hasPlayed: true, followCTAVisible: false, gameID: 'abc' })).toEqual({});
  const store = createVideoPlayerTrackingStore();
  // Reader adds what it finds on each render, first outside the provider and then inside, which
  // gives the order null, store.
  const found: unknown[] = [];
  const Reader = () => {
    found.push(usePlayerTrackingStoreContextOrNull());
    return null;
  };
  render(<Reader />);
  render(
    <PlayerTrackingStoreProvider store={store}>
      <Reader />
    </PlayerTrackingStoreProvider>,
  );
  expect(found).toEqual([null, store]);
});

// Pending goes from true to false and back, and that whole round may produce just one event.
// Without a vodId the view counts as live, and a missing play session id is sent as an empty
// string.
it('useFeedVideoEndTracker reports the end of a feed view once, as live, past or clip', () => {
  const { track, events } = createRecordingAnalytics();
  const props = { track, getValues: () => ({ quality: '720p' }) };
  const { rerender } = renderHook((pending: boolean) => useFeedVideoEndTracker({ ...props, pending }), {
    initialProps: true,
  });
  rerender(false);
  rerender(true);
  expect(events).toHaveLength(1);
  expect(events[0]?.properties).toMatchObject({ live: true, content_mode: 'live', play_session_id: '' });
  expect(buildVideoEndProperties({ vodId: '1' })).toMatchObject({
    live: false,
    content_mode: 'vod',
    vod_id: '1',
  });
  // A clip stays a clip even when it names the video it was cut from, and a duration of 0 is
  // treated as unknown.
  const clip = buildClipVideoEndProperties({ vodId: '1', clipDuration: 0 });
  expect(clip).toMatchObject({ content_mode: 'clip', vod_type: 'clip' });
  expect(clip).not.toHaveProperty('clip_duration');
});

describe('registerDetachedPipAnalyticsSink', () => {
  // A context that the sink accepts as it stands. The tests below break one field at a time to
  // show what gets an event refused.
  const context = {
    schemaVersion: 1,
    playSessionId: 'p1',
    contentKind: 'live',
    player: 'ios_pip',
    pipActive: true,
    playerSizeMode: 'popout',
    playbackMode: 'normal',
    location: 'theater_mode',
    channelLogin: 'mira',
  };
  // Emits one host event. The session id goes into both the event and its context so that they
  // agree, and `changes` comes last to override single context fields.
  const send = (
    host: ReturnType<typeof installFakeHost>,
    generation = 1,
    changes = {},
    playSessionId = 'p1',
  ) =>
    host.emit(HOST_EVENTS.detachedAnalytics, {
      generation,
      playSessionId,
      context: { ...context, playSessionId, ...changes },
      name: 'minute-watched',
      properties: {},
    });

  it('sends to the latest sink while one is registered', () => {
    const host = installFakeHost({ VexoraPictureInPicture: {} });
    const [first, second] = [vi.fn(), vi.fn()];
    const firstSink = registerDetachedPipAnalyticsSink(first);
    const secondSink = registerDetachedPipAnalyticsSink(second);
    send(host);
    expect(second).toHaveBeenCalledWith(
      'minute-watched',
      expect.objectContaining({ channel: 'mira', player: 'ios_pip', player_size_mode: 'popout' }),
    );
    secondSink.remove();
    // Removing the second sink twice must have no further effect: the first one takes over again
    // and receives the next event.
    secondSink.remove();
    send(host);
    expect(first).toHaveBeenCalledTimes(1);
    firstSink.remove();
    send(host);
    expect(first).toHaveBeenCalledTimes(1);
  });

  it('ignores events that a theatre still owns, and a second session of one window', () => {
    const host = installFakeHost({ VexoraPictureInPicture: {} });
    const track = vi.fn();
    registerDetachedPipAnalyticsSink(track);
    // Each change alone is enough to refuse the event. The refused events don't claim window 1
    // either, as the plain event after them still gets through.
    for (const changes of [{ player: 'android_pip' }, { schemaVersion: 2 }, { analyticsLifecycleId: 'a' }]) {
      send(host, 1, changes);
    }
    expect(track).not.toHaveBeenCalled();
    send(host);
    // Window 1 already belongs to session p1, so p2 with the same generation is ignored and the
    // count stays at 1.
    send(host, 1, {}, 'p2');
    expect(track).toHaveBeenCalledTimes(1);
    // Four windows are remembered; the first is then a new one.
    for (const generation of [2, 3, 4, 5]) send(host, generation);
    send(host, 1, {}, 'p2');
    // One event from the start, four from windows 2 to 5, and one from window 1, which accepts p2
    // now that its tie to p1 is forgotten: 1 + 4 + 1 = 6.
    expect(track).toHaveBeenCalledTimes(6);
  });
});
