import { HOST_EVENTS, type RemoteCommand } from '#app/host';
import type { MediaSessionMetadata, MediaSessionPlaybackState } from '#app/player';
import { addHostSwitches, emitHostEvent, playHostModule } from './registry';

declare global {
  interface VexoraHost {
    /** Presses a button of the system's media controls. */
    remoteCommand(command: RemoteCommand): void;
  }
}

const remoteCommand = (command: RemoteCommand) => emitHostEvent(HOST_EVENTS.remoteCommand, { command });

/** Plays the system's media controls with the browser's own. They show the owner that published last. */
export function playMediaSession(): void {
  addHostSwitches({ remoteCommand });
  const session = navigator.mediaSession;
  if (!session) return;
  let owner: string | null = null;

  for (const action of ['play', 'pause', 'stop'] as const) {
    session.setActionHandler(action, () => remoteCommand(action));
  }
  playHostModule('VexoraMediaSession', {
    setMetadata({ title, artist, album, artworkUrl }: MediaSessionMetadata, ownerId: string) {
      owner = ownerId;
      const artwork = artworkUrl ? [{ src: artworkUrl }] : [];
      session.metadata = new MediaMetadata({ title, artist, album, artwork });
    },
    setPlaybackState(state: MediaSessionPlaybackState, ownerId: string) {
      if (ownerId === owner) session.playbackState = state;
    },
    clear(ownerId: string) {
      if (ownerId !== owner) return;
      owner = null;
      session.metadata = null;
      session.playbackState = 'none';
    },
  });
}
