import type { Subscription } from '../platform';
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
