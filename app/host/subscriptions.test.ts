/*
 * Plays host events into the subscriptions and compares what the listeners hear. The table cases
 * hand each subscription an in-memory source, while the other two tests install a fake host and
 * let the code find its events there. Throughout, payloads that fail validation must leave no call
 * behind, and removal must end delivery.
 */
import { expect, it, vi } from 'vitest';
import { installFakeHost } from '#test/kit';
import {
  createHostEmitter,
  createTheatrePresentationStore,
  HOST_EVENTS,
  type HostEvent,
  type HostEventSource,
  subscribeActivityState,
  subscribeChannelProfileState,
  subscribeClipsPagerClosed,
  subscribeHostTheatrePlayback,
  subscribeStoriesViewerClosed,
  subscribeStoryMutations,
  subscribeTheatreMinimizeOutcome,
  subscribeTheatreMiniPosition,
} from '.';

/**
 * Loosely typed, so that subscriptions with different listener arguments fit one table.
 */
type Follow = (listener: (...values: unknown[]) => void, source?: HostEventSource) => { remove(): void };

const surface = { visible: false, fromDeeplink: false };
/**
 * Valid but for two fields: the listener should get no `medium` for the empty string, and
 * `fromDeeplink: false` for the non-boolean 'yes'.
 */
const state = { profileSurfaceID: 'a', visible: true, medium: '', fromDeeplink: 'yes' };

// `heard` holds one argument list per expected call, so a dropped payload has no entry: three
// clip-pager payloads give two calls, as the empty `sessionId` is rejected.
it.each<[event: HostEvent, follow: Follow, payloads: unknown[], heard: unknown[][]]>([
  [
    HOST_EVENTS.activityState,
    subscribeActivityState,
    [
      { visible: 'true' },
      { ...surface, medium: '', fromDeeplink: 'yes', more: 1 },
      { visible: true, medium: 'push' },
    ],
    [[surface], [{ visible: true, medium: 'push', fromDeeplink: false }]],
  ],
  [
    HOST_EVENTS.channelProfileState,
    (listener, source) => subscribeChannelProfileState('a', listener, source),
    [{ ...state, profileSurfaceID: 'b' }, state, { visible: true }],
    [[{ profileSurfaceID: 'a', visible: true, fromDeeplink: false }]],
  ],
  [
    HOST_EVENTS.clipsPagerClosed,
    subscribeClipsPagerClosed,
    [{ sessionId: '' }, { sessionId: 's', reason: 'dismissed' }, { sessionId: 's', reason: 'openFailed' }],
    [
      ['s', undefined],
      ['s', 'openFailed'],
    ],
  ],
  [HOST_EVENTS.theatrePlayback, subscribeHostTheatrePlayback, [null, { playing: false }], [[false]]],
  [
    HOST_EVENTS.storiesViewerClosed,
    subscribeStoriesViewerClosed,
    [
      { allStoriesViewed: true, channelId: 42 },
      { allStoriesViewed: true, channelId: '42', more: 1 },
    ],
    [[{ allStoriesViewed: true, channelId: '42' }]],
  ],
  [
    HOST_EVENTS.theatreMiniPosition,
    subscribeTheatreMiniPosition,
    [{ x: 1 }, 'x', { x: 1, y: 2, z: 3 }],
    [[{ x: 1, y: 2 }]],
  ],
  [
    HOST_EVENTS.theatreMinimized,
    subscribeTheatreMinimizeOutcome,
    [
      { target: 'miniPlayer', outcome: 'perhaps' },
      { target: 'miniPlayer', outcome: 'completed' },
    ],
    [[{ target: 'miniPlayer', outcome: 'completed' }]],
  ],
])('a subscription to the host forwards the valid fields of $0.name', (event, follow, payloads, heard) => {
  const source = createHostEmitter();
  const listener = vi.fn();
  const subscription = follow(listener, source);
  for (const payload of payloads) source.emit(event, payload);
  subscription.remove();
  // Sent after removal, so it must add nothing to `heard`.
  source.emit(event, payloads.at(-1));
  expect(listener.mock.calls).toEqual(heard);
});

it('subscribeStoryMutations follows both events of changed stories, and is silent without a host', () => {
  const heard = vi.fn();
  // No fake host is installed yet; subscribing must still return something removable.
  subscribeStoryMutations(heard).remove();
  const host = installFakeHost({ VexoraRNHostNavigation: {} });
  const subscription = subscribeStoryMutations(heard);
  host.emit(HOST_EVENTS.storiesChanged);
  host.emit(HOST_EVENTS.storyDeleted);
  subscription.remove();
  host.emit(HOST_EVENTS.storyDeleted);
  // One call for each event before removal; the second `storyDeleted` comes too late.
  expect(heard).toHaveBeenCalledTimes(2);
});

it('createTheatrePresentationStore requests the theatre presentation while it has subscribers', () => {
  const requestTheatrePresentation = vi.fn();
  const host = installFakeHost({ VexoraRNHostNavigation: { requestTheatrePresentation } });
  const present = (presentation: unknown) => host.emit(HOST_EVENTS.theatrePresentation, { presentation });
  const store = createTheatrePresentationStore();
  const heard = vi.fn();

  // The first subscriber attaches the store to the host, which sends the first request.
  const retained = store.retain();
  const subscription = store.subscribe(heard);
  // The repeated 'miniPlayer' equals the snapshot and 'elsewhere' is no presentation, so two of
  // the four get through.
  for (const presentation of ['miniPlayer', 'miniPlayer', 'elsewhere', 'fullScreen']) present(presentation);
  expect(heard.mock.calls).toEqual([['miniPlayer'], ['fullScreen']]);
  subscription.remove();
  // `retained` still holds the host subscription, so the snapshot moves to 'miniPlayer' though
  // `heard` is gone.
  present('miniPlayer');
  retained.remove();
  // With no subscribers left this goes unseen, and the snapshot keeps its last value.
  present('fullScreen');
  expect(store.getSnapshot()).toBe('miniPlayer');
  expect(requestTheatrePresentation).toHaveBeenCalledTimes(1);
  // Going from no subscribers to one attaches again, hence a second request.
  store.retain();
  expect(requestTheatrePresentation).toHaveBeenCalledTimes(2);
});
