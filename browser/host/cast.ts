/*
 * Plays a cast device in memory. The device names, one receiver, a connection timer and an
 * interruption flag are shared by the module that the app calls and the switches that the host
 * calls. The cast state is never stored but derived from these four, and whatever changes them
 * ends in `report`, which emits the state anew.
 */
import { type CastState, HOST_EVENTS } from '#app/host';
import { alerts } from '#app/platform';
import { addHostSwitches, emitHostEvent, playHostModule } from './registry';

/** What a cast device has been told to play. */
interface Receiver {
  deviceName: string;
  channelLogin: string;
  quality: string | undefined;
  isPlaying: boolean;
}

declare global {
  interface VexoraHost {
    /** The cast devices in reach. A session ends when its device goes. */
    setCastDevices(names: string[]): void;
    getCastReceiver(): Receiver | null;
    /** Interrupts the connection to the cast device, which plays on, or restores it. */
    setCastInterrupted(isInterrupted: boolean): void;
  }
}

const CONNECT_MS = 1000;

/** Plays casting. The receiver shows nothing: it only keeps what it was told. */
export function playCast(): void {
  let devices = ['Living Room TV'];
  let receiver: Receiver | null = null;
  let connecting: ReturnType<typeof setTimeout> | undefined;
  let isInterrupted = false;

  // A receiver exists from the moment casting starts, so a running timer or an interruption is
  // what tells 'connecting' from 'connected'. The device list matters only without a receiver.
  function getState(): CastState {
    if (receiver) return connecting === undefined && !isInterrupted ? 'connected' : 'connecting';
    return devices.length > 0 ? 'notConnected' : 'noDevicesAvailable';
  }

  const report = () => emitHostEvent(HOST_EVENTS.castState, { state: getState() });

  function tell(change: Partial<Receiver>): void {
    // Without a session the receiver stays null, so a play or pause then only repeats the current
    // state.
    receiver &&= { ...receiver, ...change };
    report();
  }

  function stop(): void {
    // A timer left running would hit the next session: stopped at 400 ms and started again at 500,
    // that one would connect at 1000 instead of 1500.
    clearTimeout(connecting);
    connecting = undefined;
    receiver = null;
    report();
  }

  playHostModule('VexoraCast', {
    getState,
    getRoute: () => receiver && 'receiver',
    getDeviceName: () => receiver?.deviceName ?? '',
    isCastPlaying: () => receiver?.isPlaying ?? false,
    castPlay: async () => tell({ isPlaying: true }),
    castPause: async () => tell({ isPlaying: false }),
    async startCasting(channelLogin: string, quality?: string) {
      // A running session moves to the new channel on the same device, without connecting again.
      if (receiver) return tell({ channelLogin, quality, isPlaying: true });
      const [deviceName] = devices;
      if (!deviceName) throw new Error('No cast device in reach');
      receiver = { deviceName, channelLogin, quality, isPlaying: false };
      connecting = setTimeout(() => {
        // Has to come before `tell`, which would otherwise still report 'connecting'.
        connecting = undefined;
        tell({ isPlaying: true });
      }, CONNECT_MS);
      report();
    },
    stopCasting: async () => stop(),
    async showDevicePicker() {
      if (!receiver) return;
      alerts().show({
        title: receiver.deviceName,
        buttons: [
          { text: 'Cancel', style: 'cancel' },
          { text: 'Disconnect', onPress: stop },
        ],
      });
    },
  });
  addHostSwitches({
    setCastDevices(names) {
      devices = names;
      // Losing the session's device ends the session. Otherwise the list may still have become
      // empty or stopped being so, which changes the state.
      if (receiver && !names.includes(receiver.deviceName)) stop();
      else report();
    },
    getCastReceiver: () => receiver,
    setCastInterrupted(next) {
      isInterrupted = next;
      report();
    },
  });
}
