import { bindHostModule, HOST_EVENTS, type RemoteCommand } from '#app/host';
import { noop, type Subscription } from '#app/platform';

export interface MediaSessionMetadata {
  title: string;
  artist?: string;
  album: string;
  artworkUrl?: string;
  participatingDJ: boolean;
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
     * go on after the call.
     */
    setPlaybackState(_state: MediaSessionPlaybackState, _ownerId: string) {},
    clear(_ownerId: string) {},
    onRemoteCommand: (_listener: (command: RemoteCommand) => void): Subscription => ({ remove: noop }),
  },
});
