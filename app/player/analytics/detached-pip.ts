/*
 * Forwards the analytics events of picture-in-picture windows that play on without their theatre.
 * `receive` takes each host event, has `contextOf` accept or refuse it, finds or creates the
 * playback for its generation, and hands it to that playback's forwarder, which tracks through the
 * latest sink. Sinks, playbacks and the host subscription are module state: the first registration
 * subscribes, and removing the last sink clears everything.
 */
import type { DetachedAnalyticsEvent } from '#app/host';
import type { AnalyticsClient, Subscription } from '#app/platform';
import { pictureInPicture } from '../host/picture-in-picture';
import type { NativeAnalyticsEvent } from '../view/native-view';
import { buildNativeAnalyticsForwarder } from './forwarder';
import { createVideoPlayerTrackingStore } from './tracking-store';

type Sink = AnalyticsClient['track'];

/** The one kind of window that plays on without its theatre. */
const ACCEPTED = {
  schemaVersion: 1,
  contentKind: 'live',
  player: 'ios_pip',
  pipActive: true,
  playerSizeMode: 'popout',
  playbackMode: 'normal',
  location: 'theater_mode',
} as const;

interface DetachedContext {
  analyticsLifecycleId?: string;
  playSessionId: string;
  medium?: string;
  content?: string;
  channelLogin: string;
  channelId?: string;
  broadcastId?: string;
  game?: string;
  gameId?: string;
  autoplayed: boolean;
  isCorvale: boolean;
  isPartner?: boolean;
  broadcasterSoftware?: string;
  isEncrypted?: boolean;
  isFollowing?: boolean;
  chatMode?: string;
  dvrVodId?: string;
}

interface Playback {
  playSessionId: string;
  forward(event: NativeAnalyticsEvent): void;
}

/**
 * When a fifth generation arrives, the one added first is forgotten.
 */
const MAX_PLAYBACKS = 4;

/** In the order in which they were registered. */
const sinks = new Set<{ track: Sink }>();
/**
 * Keyed by generation. Setting a key that is already present keeps its place, so the order is that
 * of first arrival, which the eviction in `receive` relies on.
 */
const playbacks = new Map<number, Playback>();
let hostEvents: Subscription | undefined;

/** Sends to whichever sink is the latest when the event arrives. */
const trackToLatest: Sink = (event, properties) => [...sinks].at(-1)?.track(event, properties);

function contextOf({ generation, playSessionId, context }: DetachedAnalyticsEvent): DetachedContext | null {
  // The session id must be non-empty before it is compared; otherwise a missing id and a missing
  // context would match as undefined, and the lookups in `context` would throw.
  const isAccepted =
    Number.isFinite(generation) &&
    Boolean(playSessionId) &&
    context?.playSessionId === playSessionId &&
    Object.entries(ACCEPTED).every(([name, value]) => context[name] === value);
  // An id means that the original theatre still tracks these events.
  return isAccepted && !context.analyticsLifecycleId ? (context as unknown as DetachedContext) : null;
}

/**
 * Runs for the first accepted event of a generation, and that event's context supplies the app's
 * values for every later event of the playback.
 */
function createPlayback(context: DetachedContext): Playback {
  const trackingStore = createVideoPlayerTrackingStore();
  const { player, playbackMode, contentKind, playerSizeMode, location } = ACCEPTED;
  trackingStore.set({
    playSessionID: context.playSessionId,
    broadcastID: context.broadcastId,
    player,
    playbackMode,
    channelLogin: context.channelLogin,
    channelID: context.channelId,
    game: context.game,
    gameID: context.gameId,
    isPartner: context.isPartner,
    broadcasterSoftware: context.broadcasterSoftware,
    isEncrypted: context.isEncrypted,
    isFollowing: context.isFollowing,
  });
  return {
    playSessionId: context.playSessionId,
    forward: buildNativeAnalyticsForwarder({
      track: trackToLatest,
      trackingStore,
      contentKind,
      medium: context.medium,
      content: context.content,
      autoplayed: context.autoplayed,
      isCorvalePlayer: context.isCorvale,
      getChatVisibility: () => context.chatMode,
      getDvrVodId: () => context.dvrVodId,
      presentation: { playerSizeMode, pipActive: true, location },
    }),
  };
}

function receive(event: DetachedAnalyticsEvent): void {
  const context = contextOf(event);
  if (!context) return;
  // A missing time becomes NaN, which fails the finite check in `buildForwardedProperties`, so
  // `client_time_millis` isn't set from it.
  const { generation, playSessionId, name, properties = {}, occurredAtMs = Number.NaN } = event;
  const playback = playbacks.get(generation) ?? createPlayback(context);
  playbacks.set(generation, playback);
  // A Map iterates in insertion order and allows deletion on the way. With generations 1 to 4
  // held, an event of 5 makes the size 5, 1 is deleted, and the loop stops at 4.
  for (const oldest of playbacks.keys()) {
    if (playbacks.size <= MAX_PLAYBACKS) break;
    playbacks.delete(oldest);
  }
  // A generation stays bound to the session that opened it; events of another session are dropped.
  if (playback.playSessionId !== playSessionId) return;
  playback.forward({ name, properties, playSessionId, occurredAtMs, nativeKavelEnabled: false });
}

function stop(): void {
  sinks.clear();
  playbacks.clear();
  hostEvents?.remove();
  hostEvents = undefined;
}

/** Sends the events of streams that outlive their theatre to `track`. The latest sink gets them all. */
export function registerDetachedPipAnalyticsSink(track: Sink): Subscription {
  const sink = { track };
  sinks.add(sink);
  // Subscribes once, however many sinks are registered.
  hostEvents ??= pictureInPicture.subscribeAnalytics(receive);
  return {
    remove() {
      // `delete` returns false on a repeated call, so removing twice has no effect. If an earlier
      // sink remains, it becomes the latest again and receives the events.
      if (sinks.delete(sink) && sinks.size === 0) stop();
    },
  };
}

export const resetDetachedPipAnalyticsForTests = stop;
