import type { BgaSetting } from '#app/host';
import { playHostModule } from './registry';

export function playBackgroundAudio(): void {
  let current: BgaSetting = 'always';
  playHostModule('VexoraRNBackgroundAudio', {
    setBgaSetting(setting: BgaSetting) {
      current = setting;
    },
    // A page can't tell whether headphones are plugged in.
    isBackgroundAudioAllowed: () => current === 'always',
  });
}
