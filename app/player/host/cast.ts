import { useEffect, useState } from 'react';
import { bindHostModule, type CastState, HOST_EVENTS } from '#app/host';
import { noop, type Subscription, useControllerState } from '#app/platform';

/**
 * Casting to another screen. The host shows its own dialogs, failures included. The app offers it only while there is a device,
 * so look for devices as soon as a theatre opens.
 */
export const castController = bindHostModule({
  name: 'VexoraCast',
  methods: {
    getState: 'string',
    getRoute: 'string',
    getDeviceName: 'string',
    isCastPlaying: 'boolean',
    castPlay: 'promise',
    castPause: 'promise',
    startCasting: 'promise',
    stopCasting: 'promise',
    showDevicePicker: 'promise',
  },
  subscription: { method: 'subscribe', event: HOST_EVENTS.castState, key: 'state' },
  substitute: {
    getState: (): CastState => 'noDevicesAvailable',
    /**
     * The casting technology in use. A "receiver" plays the stream by itself. Over "airplay" the player's view does, and takes
     * the commands as ever.
     */
    getRoute: (): 'airplay' | 'receiver' | null => null,
    getDeviceName: (): string => '',
    isCastPlaying: (): boolean => false,
    castPlay: async () => {},
    castPause: async () => {},
    /**
     * Lets the viewer choose a device, and plays the channel there. A running session changes to this channel and quality, without
     * a question, and without a new load if it has them already.
     */
    startCasting: async (_channelLogin: string, _quality: string | undefined) => {},
    stopCasting: async () => {},
    /** Called while a session runs. Also let the viewer end it there: the app has no button for that. */
    showDevicePicker: async () => {},
    subscribe: (_listener: (state: CastState) => void): Subscription => ({ remove() {} }),
  },
});

export type CastController = Pick<typeof castController, 'getState' | 'getRoute' | 'subscribe'>;

const isConnectedBy = (controller: CastController, route: string) =>
  controller.getState() === 'connected' && controller.getRoute() === route;

export const isAirPlaySession = (controller: CastController): boolean => isConnectedBy(controller, 'airplay');
export const isCastReceiverSession = (controller: CastController): boolean =>
  isConnectedBy(controller, 'receiver');
export const isExternalPlaybackSession = (controller: CastController): boolean =>
  isAirPlaySession(controller) || isCastReceiverSession(controller);

const isConnecting = () => castController.getState() === 'connecting';

/** Reads whether a session runs. One that is only interrupted does: its device plays on. */
function useSession(read: () => boolean): boolean {
  const isUndecided = useControllerState(castController, isConnecting);
  const isOn = useControllerState(castController, read);
  const [wasOn, setWasOn] = useState(isOn);
  if (!isUndecided && wasOn !== isOn) setWasOn(isOn);
  return isUndecided ? wasOn : isOn;
}

const isCasting = () => isExternalPlaybackSession(castController);

/** Whether the stream plays on another device. */
export const useIsCasting = (): boolean => useSession(isCasting);

const isOnReceiver = () => isCastReceiverSession(castController);

/** Whether another device plays the stream by itself, so that the phone's player must not. */
export const useIsOnCastReceiver = (): boolean => useSession(isOnReceiver);

export const isReceiverPlaying = (): boolean =>
  isCastReceiverSession(castController) && castController.isCastPlaying();

/**
 * Keeps a cast device paused while `isBlocked`, whoever starts it again: it has a remote control, and plays on without the
 * app's screens. One that refuses to pause is disconnected.
 */
export function useCastBlock(isBlocked: boolean): void {
  const mustPause = useControllerState(castController, isReceiverPlaying) && isBlocked;
  useEffect(() => {
    if (!mustPause) return;
    castController.castPause().catch(() => castController.stopCasting().catch(noop));
  }, [mustPause]);
}
