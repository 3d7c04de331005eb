import { bindHostModule } from '#app/host';
import { noop, type Subscription } from '#app/platform';

export interface MediaSessionMetadata {
  title: string;
  artist?: string;
  album: string;
  artworkUrl?: string;
  participatingDJ: boolean;
}

export type MediaSessionPlaybackState = 'playing' | 'paused';
export type RemoteCommand = 'play' | 'pause' | 'stop' | 'togglePlayPause';

/** The system's media controls. The host keeps one entry for each owner. */
export const mediaSession = bindHostModule({
  name: 'VexoraMediaSession',
  methods: { setMetadata: 'nothing', setPlaybackState: 'nothing', clear: 'nothing' },
  subscription: { method: 'onRemoteCommand', event: 'MediaSessionRemoteCommand', key: 'command' },
  substitute: {
    setMetadata(_metadata: MediaSessionMetadata, _ownerId: string) {},
    setPlaybackState(_state: MediaSessionPlaybackState, _ownerId: string) {},
    clear(_ownerId: string) {},
    onRemoteCommand: (_listener: (command: RemoteCommand) => void): Subscription => ({ remove: noop }),
  },
});
