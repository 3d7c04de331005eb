import { HOST_EVENTS } from '#app/host';
import { addHostSwitches, emitHostEvent, playHostModule } from './registry';

declare global {
  interface VexoraHost {
    /** Presses the volume buttons: 0 is silent, 1 the loudest. */
    setVolume(volume: number): void;
    /** Changes to another output, such as a car, whose own volume this is. */
    setVolumeOutput(volume: number): void;
  }
}

export function playSystemVolume(): void {
  let volume = 0.5;
  playHostModule('VexoraSystemVolume', { getVolume: async () => volume });
  addHostSwitches({
    setVolume(next) {
      volume = next;
      emitHostEvent(HOST_EVENTS.systemVolume, { volume });
    },
    setVolumeOutput(next) {
      volume = next;
      emitHostEvent(HOST_EVENTS.volumeOutputChanged, { volume });
    },
  });
}
