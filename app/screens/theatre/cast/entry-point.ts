import { create } from 'zustand';
import { noop, useControllerState } from '#app/platform';
import { castController, isCastBlockedFormat, sourceGroupsForStream } from '#app/player';
import { useChannel, useChannelRecord, useTheatreStoreApi } from '#app/theatre-session';

/** The channel that the receiver was last given here. It plays on after its theatre has closed. */
export const useReceiverChannel = create<{ login: string | null }>(() => ({ login: null }));

type Controller = Pick<typeof castController, 'getState' | 'showDevicePicker' | 'startCasting'>;

const isInSession = (state: string) => state === 'connected' || state === 'connecting';

/** Starts casting; during a session it opens the host's device picker. The host shows failures itself. */
export function openCastEntryPoint(controller: Controller, channelLogin: string, quality?: string): void {
  const request = isInSession(controller.getState())
    ? controller.showDevicePicker()
    : controller.startCasting(channelLogin, quality);
  request.catch(noop);
}

const hasDevices = () => castController.getState() !== 'noDevicesAvailable';

/** Whether there is a device to cast to. */
export const useHasCastDevices = (): boolean => useControllerState(castController, hasDevices);

/** The action of the theatre's cast button, or null while there is no device or nothing that can be cast. */
export function useCastEntryPoint(): (() => void) | null {
  const { login, isLive } = useChannel();
  const stream = useChannelRecord()?.stream;
  const store = useTheatreStoreApi();
  const state = useControllerState(castController, castController.getState);
  const canStart =
    state !== 'noDevicesAvailable' && isLive && !isCastBlockedFormat(sourceGroupsForStream(stream));
  // A running session keeps its button, so that the viewer can end it.
  if (!canStart && !isInSession(state)) return null;
  return () => {
    if (!isInSession(state)) useReceiverChannel.setState({ login });
    openCastEntryPoint(castController, login, store.getState().selectedCastQuality ?? undefined);
  };
}
