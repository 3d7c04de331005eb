import { addHostSwitches, playHostModule } from './registry';

declare global {
  interface VexoraHost {
    /** When the app reported five minutes of play, oldest first. */
    fiveMinutePlays: number[];
  }
}

export function playFiveMinutePlay(): void {
  const fiveMinutePlays: number[] = [];
  playHostModule('VexoraRNFiveMinutePlay', {
    recordFiveMinutePlay: () => void fiveMinutePlays.push(Date.now()),
  });
  addHostSwitches({ fiveMinutePlays });
}
