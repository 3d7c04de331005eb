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
     * While the app is in the background on Android, pause and resume the player, too: React Native holds back the commands
     * to its view.
     */
    setPlaybackState(_state: MediaSessionPlaybackState, _ownerId: string) {},
    clear(_ownerId: string) {},
    onRemoteCommand: (_listener: (command: RemoteCommand) => void): Subscription => ({ remove: noop }),
  },
});
