import type { PictureInPictureState } from '#app/player';
import { addHostSwitches, emitHostEvent, playHostModule } from './registry';

declare global {
  interface VexoraHost {
    /** Reports a state of the system's window to the app. No window is shown. */
    setPictureInPicture(state: PictureInPictureState): void;
  }
}

export function playPictureInPicture(): void {
  let state: PictureInPictureState = 'inactive';
  playHostModule('VexoraPictureInPicture', { getState: () => state });
  addHostSwitches({
    setPictureInPicture(next) {
      state = next;
      emitHostEvent('PictureInPictureStateChanged', { state });
    },
  });
}
