import { noop, type Subscription } from '#app/platform';
import { bindHostModule, subscribeToHost } from './binding';
import { HOST_EVENTS } from './events';

export interface HostAudioSession {
  /** Starts the main audio. Resolves to the handle that `stopAudio` takes. */
  startMainAudio(): Promise<string>;
  /**
   * Called when a theatre opens over the feed, as `muteMainAudio` when one becomes the mini player: both are heard by then. An
   * iPhone has one audio session for the whole application, so leave it active while another of your players has sound.
   */
  stopAudio(handle: string): Promise<void>;
  /** Takes the audio focus, which interrupts other apps' sound. */
  unmuteMainAudio(): Promise<void>;
  muteMainAudio(): Promise<void>;
}

/**
 * The audio session of the feed's video. Leave it out if the player's view takes the audio focus itself: on Android, an
 * application's second request ends its first, and the video would pause when the viewer unmutes it.
 */
export const feedAudioSession = bindHostModule<HostAudioSession>({
  name: 'VexoraRNFeedAudioSession',
  methods: {
    startMainAudio: 'promise',
    stopAudio: 'promise',
    unmuteMainAudio: 'promise',
    muteMainAudio: 'promise',
  },
  substitute: {
    startMainAudio: async () => '',
    stopAudio: async () => {},
    unmuteMainAudio: async () => {},
    muteMainAudio: async () => {},
  },
});

/** The host's setting that makes the feed start silent. */
export const muteFeedByDefault = bindHostModule({
  name: 'VexoraRNFeedMute',
  methods: { getMuteFeedByDefault: 'boolean' },
  subscription: { method: 'subscribe', event: HOST_EVENTS.muteFeedByDefault, key: 'muted' },
  substitute: {
    getMuteFeedByDefault: (): boolean => false,
    subscribe: (_listener: (isMuted: boolean) => void): Subscription => ({ remove: noop }),
  },
});

/** Lets the host arbitrate between the feed's video and its own players. */
export const feedCoordinator = bindHostModule({
  name: 'VexoraRNFeedCoordinator',
  methods: { handleFeedVideoStateChange: 'nothing' },
  substitute: { handleFeedVideoStateChange(_isVisible: boolean, _isMuted: boolean) {} },
});

/** A change of the feed video's state. A null field is one that the host leaves as it is. */
export interface FeedVideoStateChange {
  muted: boolean | null;
  playing: boolean | null;
}

const booleanOrNull = (value: unknown) => (typeof value === 'boolean' ? value : null);

export const subscribeChangeFeedVideoState = (
  listener: (change: FeedVideoStateChange) => void,
): Subscription =>
  subscribeToHost(HOST_EVENTS.feedVideoState, ({ muted, playing }) =>
    listener({ muted: booleanOrNull(muted), playing: booleanOrNull(playing) }),
  );
