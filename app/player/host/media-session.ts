import { bindHostModule, HOST_EVENTS, type RemoteCommand } from '#app/host';
import { noop, type Subscription } from '#app/platform';

/** The props of the player's view that make it load a stream. */
export interface PlayerLoad {
  sourceUrl: string;
  playbackKey: string;
  playSessionId: string;
}

export interface MediaSessionMetadata {
  title: string;
  artist?: string;
  album: string;
  artworkUrl?: string;
  participatingDJ: boolean;
  /**
   * What the theatre plays now, if React Native keeps it from the player's view: on Android, a raid can take the viewer along
   * while the app is in the background, or the stream go on after a break. Load it as if the view had got these props, let it
   * play if `setPlaybackState` last said so, and send its events from that view. When the app returns, the view gets the props of
   * all loads that it has missed, one after another within a frame. So wait for the frame's end, as by `post`: only the last
   * `playbackKey` counts. It is the same as here, and must not load again.
   */
  stream?: PlayerLoad;
}

export type MediaSessionPlaybackState = 'playing' | 'paused';

/** The system's media controls. Each owner has an entry of its own. */
export const mediaSession = bindHostModule({
  name: 'VexoraMediaSession',
  methods: { setMetadata: 'nothing', setPlaybackState: 'nothing', clear: 'nothing' },
  subscription: { method: 'onRemoteCommand', event: HOST_EVENTS.remoteCommand, key: 'command' },
  substitute: {
    setMetadata(_metadata: MediaSessionMetadata, _ownerId: string) {},
    /**
     * While the app is in the background on Android, also pause a player that plays, or start one that doesn't: React Native
     * holds back the commands to its view. During a call, "paused" only repeats what the player has reported. It must still
     * go on after the call. While a cast "receiver" is connected, this is the receiver's state: don't start the player then, nor
     * while that connection is interrupted, or the phone sounds as well.
     */
    setPlaybackState(_state: MediaSessionPlaybackState, _ownerId: string) {},
    /** While the app is in the background on Android, also pause the entry's player: it may no longer play. */
    clear(_ownerId: string) {},
    onRemoteCommand: (_listener: (command: RemoteCommand) => void): Subscription => ({ remove: noop }),
  },
});
