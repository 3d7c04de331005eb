import { beforeEach, expect, it, vi } from 'vitest';
import { HOST_EVENTS } from '#app/host';
import { createManualLifecycle, lifecycle } from '#app/platform';
import { createTestPlatform, installFakeHost } from '#test/kit';
import type { PlayerAnalyticsSessionInput } from './input';
import { getOrCreateTheatreTrackingStore } from './tracking-store';

const app = createManualLifecycle();
let window = 'inactive';
const contexts: unknown[] = [];
let host: ReturnType<typeof installFakeHost>;

beforeEach(() => {
  lifecycle.install(app);
  window = 'inactive';
  contexts.length = 0;
  host = installFakeHost({
    VexoraPictureInPicture: {
      getState: () => window,
      setAnalyticsContext: (context: unknown) => contexts.push(context),
    },
  });
});

function watch(change: Partial<PlayerAnalyticsSessionInput> = {}) {
  const { platform, events } = createTestPlatform();
  const input: PlayerAnalyticsSessionInput = {
    analytics: platform.analytics,
    reportError: vi.fn(),
    channelLogin: 'orla',
    channelId: '1',
    freeformTags: [{ name: 'cosy' }],
    isLive: true,
    isTheatreDocked: false,
    isCorvale: false,
    medium: 'feed',
    getChatMode: () => 'column-chat',
    getIsFullscreen: () => false,
    getItemTrackingId: () => 'item',
    getContentClassificationLabelSet: () => [],
    ...change,
  };
  const store = getOrCreateTheatreTrackingStore();
  store.update(input);
  const play = () =>
    store.playerEvents.onAnalyticsEvent({
      name: 'video-play',
      properties: {},
      occurredAtMs: Date.now(),
      nativeKavelEnabled: false,
    });
  const names = () => events.splice(0).map(({ event }) => event);
  return { store, input, events, names, play };
}

it('TheatreTrackingStore counts a stream once, with its tags, and the next channel for itself', () => {
  const { store, input, events, names, play } = watch();
  store.set({ player: 'android_pip' });
  store.playerEvents.onPlaySessionId('p1');
  play();
  expect(events[0]?.properties).toMatchObject({
    play_session_id: 'p1',
    channel: 'orla',
    medium: 'feed',
    item_tracking_id: 'item',
    player: 'android_pip',
  });
  expect(names()).toEqual(['video-play', 'video_play_anon', 'play_session_tags']);
  // The channel's own data arrives while it plays.
  store.update({ ...input, streamId: '7' });
  play();
  expect(names()).toEqual([]);

  store.update({ ...input, channelLogin: 'pax', channelId: '2' });
  expect(store.get()).toMatchObject({ playSessionID: undefined, player: 'android_pip' });
  store.playerEvents.onPlaySessionId('p2');
  play();
  expect(names()).toContain('video-play');
  store.release();
});

it('TheatreTrackingStore gives each load of a stream one play session, which all events share, and links it to the first', () => {
  const { store, input, events, play } = watch();
  const watchMinute = () =>
    store.playerEvents.onAnalyticsEvent({
      name: 'minute-watched',
      properties: {},
      occurredAtMs: Date.now(),
      nativeKavelEnabled: false,
    });
  for (const id of ['p1', 'p2']) {
    store.playerEvents.onPlaySessionId(id);
    play();
    store.update({ ...input, streamId: '7' });
    watchMinute();
    expect(store.get().playSessionID).toBe(id);
  }
  const sent = events.filter(({ event }) => event === 'video-play' || event === 'minute-watched');
  expect(sent.map(({ event, properties }) => [event, properties?.play_session_id])).toEqual([
    ['video-play', 'p1'],
    ['minute-watched', 'p1'],
    ['video-play', 'p2'],
    ['minute-watched', 'p2'],
  ]);
  const views = sent.filter(({ event }) => event === 'video-play');
  expect(views.map(({ properties }) => properties?.original_play_session_id)).toEqual([undefined, 'p1']);
  store.release();
});

it('TheatreTrackingStore counts what plays in picture-in-picture until that closes too', () => {
  const { store, names } = watch();
  store.playerEvents.onPlaySessionId('p1');
  const context = contexts.at(-1) as Record<string, unknown>;
  expect(context).toMatchObject({ playSessionId: 'p1', channelLogin: 'orla', chatMode: 'column-chat' });
  const tell = (name: string) =>
    host.emit(HOST_EVENTS.detachedAnalytics, {
      generation: 1,
      playSessionId: 'p1',
      context,
      name,
      properties: {},
    });
  // While the theatre's own player is mounted, it reports the events.
  tell('minute-watched');
  expect(names()).toEqual([]);

  window = 'active';
  store.release();
  tell('minute-watched');
  expect(names()).toEqual(['minute-watched']);

  app.moveTo('background');
  window = 'inactive';
  app.moveTo('active');
  tell('minute-watched');
  expect(names()).toEqual([]);
  expect(contexts.at(-1)).toBeNull();
});

it('TheatreTrackingStore counts a view again when a theatre opens on what the system still shows', () => {
  const { store, input, events, play } = watch();
  store.playerEvents.onPlaySessionId('p1');
  play();
  window = 'active';
  store.release();
  events.length = 0;

  const reopened = getOrCreateTheatreTrackingStore();
  reopened.update(input);
  reopened.playerEvents.onPlaySessionId('p2');
  play();
  expect(events[0]).toMatchObject({ event: 'video-play', properties: { play_session_id: 'p2' } });
  window = 'inactive';
  store.release();
});

it('TheatreTrackingStore gives a theatre that takes the stream back its old record', () => {
  const { store } = watch();
  expect(getOrCreateTheatreTrackingStore()).not.toBe(store);
  window = 'active';
  store.release();
  expect(getOrCreateTheatreTrackingStore()).toBe(store);
  window = 'inactive';
  store.release();
  expect(getOrCreateTheatreTrackingStore()).not.toBe(store);
});
