import type { BgaSetting } from '#app/host';
import { playHostModule } from './registry';

let current: BgaSetting = 'always';

// A page can't tell whether headphones are plugged in.
export const isBackgroundAudioAllowed = (): boolean => current === 'always';

export function playBackgroundAudio(): void {
  playHostModule('VexoraRNBackgroundAudio', {
    setBgaSetting(setting: BgaSetting) {
      current = setting;
    },
    isBackgroundAudioAllowed,
  });
}
