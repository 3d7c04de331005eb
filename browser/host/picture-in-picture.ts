import { HOST_EVENTS, type PictureInPictureState } from '#app/host';
import { addHostSwitches, emitHostEvent, playHostModule } from './registry';

declare global {
  interface VexoraHost {
    /** Reports a state of the system's window to the standalone app. The shell has a real window instead. */
    setPictureInPicture(state: PictureInPictureState): void;
  }
}

let state: PictureInPictureState = 'inactive';

export function setPictureInPicture(next: PictureInPictureState): void {
  state = next;
  emitHostEvent(HOST_EVENTS.pictureInPicture, { state });
}

/** Plays the state of the system's window. `shell/` adds the window itself. */
export function playPictureInPicture(): void {
  playHostModule('VexoraPictureInPicture', { getState: () => state });
  addHostSwitches({ setPictureInPicture });
}
