import { createListeners, joinSubscriptions, lifecycle, type Subscription } from '#app/platform';
import { bindHostModule } from './binding';
import { HOST_EVENTS } from './events';

export type BgaSetting = 'always' | 'headphones' | 'never';

/** Keeps the stream's sound when the viewer leaves the app. */
export const androidBackgroundAudio = bindHostModule({
  name: 'VexoraRNBackgroundAudio',
  methods: { setBgaSetting: 'nothing' },
  subscription: { method: 'subscribeBgaActive', event: HOST_EVENTS.backgroundAudioActive, key: 'active' },
  substitute: {
    /** The viewer's setting. */
    setBgaSetting(_setting: BgaSetting) {},
    subscribeBgaActive: (_listener: (isActive: boolean) => void): Subscription => ({ remove() {} }),
  },
});

/** Switches the player to the rendition without video. */
export const audioOnlyRendition = bindHostModule({
  name: 'VexoraRNBackgroundAudio',
  methods: { setAudioOnlyRendition: 'boolean', isBackgroundAudioAllowed: 'boolean' },
  substitute: {
    /**
     * Returns whether the host switched the rendition itself. The quality is the one to restore; null for
     * any.
     */
    setAudioOnlyRendition: (_isOn: boolean, _quality: string | null): boolean => false,
    /**
     * Whether the stream may go on as sound alone now, given the viewer's setting and audio output. On Android it must be
     * false while a dialog or the store's sheet only covers the app: the viewer still sees the picture, which would go.
     * `VexoraRNBackgroundAudio:active` makes the app ask again. What pauses while this is false plays on when the viewer
     * returns.
     */
    isBackgroundAudioAllowed: (): boolean => false,
  },
});

let isSoundAllowed = false;

function setSoundAllowed(isAllowed: boolean): void {
  if (isAllowed === isSoundAllowed) return;
  isSoundAllowed = isAllowed;
  listeners.notify();
}

/** On Android a mere dialog puts the app "in the background", too. Only the host knows whether it can still be seen. */
function askHost(): void {
  if (lifecycle().getState() === 'background' && audioOnlyRendition.isBackgroundAudioAllowed())
    setSoundAllowed(true);
}

const listeners = createListeners(() => {
  askHost();
  const subscription = joinSubscriptions(
    androidBackgroundAudio.subscribeBgaActive(askHost),
    lifecycle().subscribe((state) => {
      if (state === 'active') setSoundAllowed(false);
      else askHost();
    }),
  );
  return () => {
    subscription.remove();
    isSoundAllowed = false;
  };
});

/**
 * Whether the stream may be heard without being seen. It stays so until the viewer returns: pulling out the headphones can
 * end the permission together with the sound.
 */
export const backgroundSound = { isAllowed: () => isSoundAllowed, subscribe: listeners.add };
