/** How the pretended phone is set up. The desk's panel and `vexoraHost.setDevice` change it. */
export interface Device {
  /** Size and rotation apply on the desk only: elsewhere the window is the screen. */
  size: 'small' | 'phone' | 'tablet';
  isLandscape: boolean;
  /** Null follows the browser. */
  colorScheme: 'light' | 'dark' | null;
  hasNotch: boolean;
  /** Shows the room that an on-screen keyboard takes while a text field has the focus. */
  hasKeyboard: boolean;
  /** The tag of the phone's language. Null follows the browser. */
  language: string | null;
  hasLargeText: boolean;
  isReduceMotionOn: boolean;
  /** Whether the app lays itself out for a screen reader. Nothing is spoken. */
  isScreenReaderOn: boolean;
  /** Whether the viewer has left the app for the home screen. */
  isAway: boolean;
}

type DeviceListener = (device: Device, previous: Device) => void;

declare global {
  interface VexoraHost {
    /** `vexoraHost.setDevice({ hasNotch: true })` */
    setDevice: typeof setDevice;
  }
}

const DEFAULTS: Device = {
  size: 'phone',
  isLandscape: false,
  colorScheme: null,
  hasNotch: false,
  hasKeyboard: false,
  language: null,
  hasLargeText: false,
  isReduceMotionOn: false,
  isScreenReaderOn: false,
  isAway: false,
};

// Session storage outlives a reload, and the desk shares it, change events included, with the phone's frame.
const KEY = 'device';
const CHANGE_EVENT = 'vexora-device';

export const getDevice = (): Device => ({
  ...DEFAULTS,
  ...JSON.parse(globalThis.sessionStorage?.getItem(KEY) ?? '{}'),
});

export function setDevice(change: Partial<Device>): void {
  sessionStorage.setItem(KEY, JSON.stringify({ ...getDevice(), ...change }));
  dispatchEvent(new Event(CHANGE_EVENT));
}

/** Calls the listener now and after every change, for as long as the page lives. */
export function followDevice(listener: DeviceListener): void {
  let current = getDevice();
  const update = () => {
    const previous = current;
    current = getDevice();
    listener(current, previous);
  };
  addEventListener(CHANGE_EVENT, update);
  addEventListener('storage', ({ key }) => key === KEY && update());
  listener(current, current);
}

/** The id of the frame in which the desk runs the app. */
export const DESK_PHONE_ID = 'phone';

export const isInDeskPhone = (): boolean => window.frameElement?.id === DESK_PHONE_ID;
