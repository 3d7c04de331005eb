import { subscribeHostTheatrePlayback } from '#app/host';
import { type AnalyticsClient, clock, lifecycle, newGuid, type Subscription } from '#app/platform';
import {
  adState,
  castController,
  createNativePlayerAnalyticsSession,
  createVideoPlayerTrackingStore,
  type EffectivePlayback,
  emitCountedViewCompanionEvents,
  isAirPlaySession,
  isExternalPlaybackSession,
  type LifecyclePlaybackState,
  mintPlaySessionId,
  type NativePlayerAnalyticsSession,
  normalizeBroadcasterSoftware,
  type PlaybackState,
  type PlayerAPI,
  type PlayerTrackingStore,
  pictureInPicture,
  resolveEffectivePlayback,
  THEATRE_PLAYER_TYPE,
  UNRESOLVED_BROADCAST_ID,
  VIDEO_PLAY_PROPERTY_NAMES,
  type VideoPlayerProps,
} from '#app/player';
import { THEATRE_SCREEN_NAME } from '#app/telemetry';
import type { PlayerAnalyticsSessionInput } from './input';
import { buildPictureInPictureContext } from './picture-in-picture-context';

/** The events of the theatre's player that count its views. */
export type PlayerTrackingEvents = Required<
  Pick<
    VideoPlayerProps,
    'onPlaySessionId' | 'onPlaybackTransition' | 'onAnalyticsEvent' | 'onAnalyticsSnapshot'
  >
>;

export interface TheatreTrackingStore extends PlayerTrackingStore {
  playerEvents: PlayerTrackingEvents;
  /** Sets the player that supplies a snapshot when a view resumes. */
  setPlayer(api: PlayerAPI | null): void;
  update(input: PlayerAnalyticsSessionInput): void;
  /** Call when the theatre has closed. What plays on in picture-in-picture is counted until that closes too. */
  release(): void;
  /** Call when another theatre opens on the stream in picture-in-picture. Its player starts a new view. */
  reenter(): void;
}

const toLifecycleState = (state: PlaybackState): LifecyclePlaybackState => {
  if (state === 'idle') return 'paused';
  return state === 'loading' ? 'buffering' : state;
};

const isInPictureInPicture = () => pictureInPicture.getState() !== 'inactive';

/** Closed theatres whose stream the system still shows. */
const retained = new Set<TheatreTrackingStore>();

function createTheatreTrackingStore(): TheatreTrackingStore {
  const id = newGuid();
  const store = createVideoPlayerTrackingStore();
  const presentation = { playerSizeMode: 'fullscreen', pipActive: false, location: THEATRE_SCREEN_NAME };
  let input: PlayerAnalyticsSessionInput | null = null;
  let session: NativePlayerAnalyticsSession | null = null;
  let player: PlayerAPI | null = null;
  /** The play session of the player's latest load. Events carry the store's, which the analytics session writes. */
  let loaded: string | undefined;
  let engineState: LifecyclePlaybackState = 'paused';
  let subscriptions: Subscription[] = [];

  const track: AnalyticsClient['track'] = (event, properties) => input?.analytics.track(event, properties);

  function getContinuation(): EffectivePlayback {
    const adIsPlaying = adState.getState().playing;
    const own = { state: engineState, adIsPlaying };
    const cast = isExternalPlaybackSession(castController) && {
      state: castController.isCastPlaying() ? ('playing' as const) : ('paused' as const),
      adIsPlaying,
    };
    return resolveEffectivePlayback({
      ...(cast && { [isAirPlaySession(castController) ? 'airplay' : 'chromecast']: cast }),
      ...(presentation.pipActive && { pip: own }),
      local: own,
    });
  }

  function onCountedViewStarted(countedPlaySessionId: string): void {
    if (!input) return;
    const { reportError, channelId, streamId, freeformTags } = input;
    emitCountedViewCompanionEvents({
      track,
      context: {
        playSessionId: countedPlaySessionId,
        playerType: store.get().player ?? THEATRE_PLAYER_TYPE,
        freeformTags,
        channelId,
        broadcastId: streamId,
        costreamOrganizer: {
          channelId: input.costreamOrganizerChannelId,
          broadcastId: input.costreamOrganizerBroadcastId,
        },
      },
      reportError: (error) =>
        reportError(error, {
          level: 'warning',
          isExpected: true,
          tags: { vx_error_type: 'player', vx_reason: 'counted-view-companion', vx_surface: 'theatre' },
        }),
    });
  }

  /** Creates the analytics session of one channel that the theatre shows. */
  function createSession(opened: PlayerAnalyticsSessionInput): NativePlayerAnalyticsSession {
    return createNativePlayerAnalyticsSession({
      track,
      trackingStore: store,
      presentation,
      medium: opened.medium,
      content: opened.content,
      originalPlaySessionId: opened.originalPlaySessionId,
      raidId: opened.raidId,
      searchQueryId: opened.searchQueryId,
      searchSessionId: opened.searchSessionId,
      isCorvalePlayer: () => input?.isCorvale,
      isCorvaleUi: () => store.get().isCorvaleUi,
      getChatVisibility: () => input?.getChatMode(),
      getIsFullscreen: () => input?.getIsFullscreen(),
      getContentClassificationLabelSet: () => JSON.stringify(input?.getContentClassificationLabelSet() ?? []),
      getDvrVodId: () => input?.dvrVodId,
      getAirplayActive: () => isAirPlaySession(castController),
      getActiveAdCreativeId() {
        const ad = adState.getState();
        return ad.playing ? ad.ad.vastAdId : undefined;
      },
      getFeedAttribution() {
        const itemTrackingId = input?.getItemTrackingId();
        return itemTrackingId ? { item_tracking_id: itemTrackingId } : undefined;
      },
      declaredVideoPlayProperties: VIDEO_PLAY_PROPERTY_NAMES,
      policy: { countMode: 'once', tracksHiddenTime: true },
      mintPlaySessionId,
      getContinuation,
      requestSnapshot: (requestId) => player?.requestAnalyticsSnapshot(requestId),
      reportAnomaly: ({ errorType, reason }) =>
        input?.reportError(new Error(reason), {
          level: 'warning',
          isExpected: true,
          tags: { vx_error_type: errorType, vx_reason: reason, vx_surface: 'theatre' },
        }),
      onCountedViewStarted,
    });
  }

  const describeToPictureInPicture = () =>
    pictureInPicture.setAnalyticsContext(
      input && buildPictureInPictureContext(id, store.get().playSessionID, input),
    );

  function noteContent(): void {
    if (!session || !input || !loaded) return;
    const broadcast = input.streamId ?? UNRESOLVED_BROADCAST_ID;
    session.onContentChanged(`live:${input.channelLogin}:${broadcast}`, loaded, 'reload');
  }

  function setPipActive(isActive: boolean): void {
    presentation.pipActive = isActive;
    presentation.playerSizeMode = isActive ? 'popout' : input?.isTheatreDocked ? 'mini' : 'fullscreen';
  }

  function stop(): void {
    retained.delete(tracking);
    for (const subscription of subscriptions) subscription.remove();
    subscriptions = [];
    session?.dispose();
    session = null;
    pictureInPicture.setAnalyticsContext(null);
  }

  function start(): void {
    if (subscriptions.length > 0) return;
    subscriptions = [
      lifecycle().subscribe((state) => {
        session?.onAppStateChanged(state);
        if (state !== 'active' || isInPictureInPicture()) return;
        setPipActive(false);
        if (retained.has(tracking)) stop();
      }),
      pictureInPicture.subscribe(() => setPipActive(isInPictureInPicture())),
      subscribeHostTheatrePlayback((isPlaying) => {
        if (!isPlaying) session?.controller.onStoppedForBackground({ occurredAtMs: clock().now() });
      }),
      // After the theatre closes, the host reports the player's events.
      pictureInPicture.subscribeAnalytics(({ context, name, properties, playSessionId, occurredAtMs }) => {
        if (!retained.has(tracking) || context?.analyticsLifecycleId !== id) return;
        session?.onSdkAnalyticsEvent({
          name,
          properties,
          playSessionId,
          occurredAtMs: occurredAtMs ?? Number.NaN,
          nativeKavelEnabled: false,
        });
      }),
    ];
  }

  const tracking: TheatreTrackingStore = {
    ...store,
    playerEvents: {
      onPlaySessionId(next) {
        loaded = next;
        noteContent();
        describeToPictureInPicture();
      },
      onPlaybackTransition({ state, occurredAtMs }) {
        engineState = toLifecycleState(state);
        if (state === 'playing') store.set({ hasPlayed: true });
        const at = Number.isFinite(occurredAtMs) ? occurredAtMs : clock().now();
        session?.onPlaybackTransition({ state: engineState, occurredAtMs: at }, 'local');
      },
      onAnalyticsEvent: (event) => session?.onSdkAnalyticsEvent(event),
      onAnalyticsSnapshot: (snapshot) => session?.onAnalyticsSnapshot(snapshot),
    },
    setPlayer(api) {
      player = api;
    },
    update(next) {
      start();
      if (!session || next.channelLogin !== input?.channelLogin) {
        session?.dispose();
        session = createSession(next);
        loaded = undefined;
        // The other fields belong to the theatre, or are set again below.
        store.set({
          playSessionID: undefined,
          hasPlayed: false,
          videoWidth: undefined,
          videoHeight: undefined,
        });
      }
      input = next;
      setPipActive(presentation.pipActive);
      store.set({
        channelLogin: next.channelLogin,
        channelID: next.channelId,
        broadcastID: next.streamId,
        game: next.game,
        gameID: next.gameId,
        isPartner: next.isPartner,
        broadcasterSoftware: normalizeBroadcasterSoftware(next.broadcasterSoftware),
        isEncrypted: next.isEncrypted,
        isFollowing: next.isFollowing,
      });
      noteContent();
      describeToPictureInPicture();
    },
    release() {
      player = null;
      if (isInPictureInPicture()) retained.add(tracking);
      else stop();
    },
    reenter() {
      retained.delete(tracking);
      loaded = undefined;
      session?.controller.onSurfaceReentered();
    },
  };
  return tracking;
}

/** Returns the retained store of a stream that is still in picture-in-picture, or a new one. */
export function getOrCreateTheatreTrackingStore(): TheatreTrackingStore {
  const [kept] = retained;
  if (!kept) return createTheatreTrackingStore();
  kept.reenter();
  return kept;
}
