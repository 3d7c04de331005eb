import type { Subscription } from '#app/platform';
import { bindHostModule } from './binding';
import { HOST_EVENTS } from './events';

export type BgaSetting = 'always' | 'headphones' | 'never';

/** What goes on playing when the viewer leaves the app. */
export const androidBackgroundAudio = bindHostModule({
  name: 'VexoraRNBackgroundAudio',
  methods: ['setBgaSetting'],
  subscription: { method: 'subscribeBgaActive', event: HOST_EVENTS.backgroundAudioActive, key: 'active' },
  substitute: {
    setBgaSetting(_setting: BgaSetting) {},
    subscribeBgaActive: (_listener: (isActive: boolean) => void): Subscription => ({ remove() {} }),
  },
});

/** The stream without its picture, for viewers who listen. */
export const audioOnlyRendition = bindHostModule({
  name: 'VexoraRNBackgroundAudio',
  methods: ['setAudioOnlyRendition', 'isBackgroundAudioAllowed'],
  substitute: {
    /** Answers whether the host has changed it by itself. The quality is the one to go back to, null for any. */
    setAudioOnlyRendition: (_isOn: boolean, _quality: string | null) => false,
    /** Now, by the viewer's setting and what they listen with. */
    isBackgroundAudioAllowed: () => false,
  },
});
