/*
 * Plays the feed's audio modules without touching any sound. The session and coordinator modules
 * write what the app tells them into one `feedAudio` object, which the host can read. The mute
 * default takes the other direction: the host stores it and emits an event, and the app can also
 * ask for it.
 */
import { HOST_EVENTS } from '#app/host';
import { addHostSwitches, emitHostEvent, playHostModule } from './registry';

declare global {
  interface VexoraHost {
    /** What the host knows of the feed: the coordinator's last report, and the state of the audio session. */
    feedAudio: { isVisible: boolean; isMuted: boolean; session: 'stopped' | 'muted' | 'audible' };
    /** The host's setting. It lasts over a reload. */
    setMuteFeedByDefault(muted: boolean): void;
  }
}

const MUTE_BY_DEFAULT_KEY = 'host.muteFeedByDefault';

export function playFeedAudio(): void {
  const feedAudio: VexoraHost['feedAudio'] = { isVisible: false, isMuted: true, session: 'stopped' };
  // Returns the method instead of running it, which is why `startMainAudio` calls twice.
  const moveTo = (session: typeof feedAudio.session) => async () => {
    feedAudio.session = session;
  };
  playHostModule('VexoraRNFeedAudioSession', {
    startMainAudio: () => moveTo('muted')().then(() => 'feed'),
    stopAudio: moveTo('stopped'),
    unmuteMainAudio: moveTo('audible'),
    muteMainAudio: moveTo('muted'),
  });
  playHostModule('VexoraRNFeedCoordinator', {
    // Changes the object in place, since the same one is handed to `addHostSwitches`.
    handleFeedVideoStateChange: (isVisible: boolean, isMuted: boolean) =>
      void Object.assign(feedAudio, { isVisible, isMuted }),
  });
  playHostModule('VexoraRNFeedMute', {
    // Before the setting is first stored this is false.
    getMuteFeedByDefault: () => localStorage.getItem(MUTE_BY_DEFAULT_KEY) === 'true',
  });
  addHostSwitches({
    feedAudio,
    setMuteFeedByDefault(muted) {
      localStorage.setItem(MUTE_BY_DEFAULT_KEY, String(muted));
      emitHostEvent(HOST_EVENTS.muteFeedByDefault, { muted });
    },
  });
}
