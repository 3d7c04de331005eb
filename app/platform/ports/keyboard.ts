import { createListeners, type Subscription } from '../listeners';
import { createPort } from '../port';

export interface KeyboardFrame {
  /** Points of the window that the keyboard covers; 0 when it is hidden. */
  height: number;
  /** The duration of the keyboard's animation. */
  durationMs: number;
}

/** The height up to which a keyboard is only a bar of buttons, as tablets show it while a hardware keyboard is attached. */
const MAX_BAR_HEIGHT = 100;

/** Whether a keyboard takes room with its keys. */
export const hasKeys = (frame: KeyboardFrame | null): boolean =>
  frame !== null && frame.height > MAX_BAR_HEIGHT;

export type KeyboardEvent =
  'willShow' | 'didShow' | 'willHide' | 'didHide' | 'willChangeFrame' | 'didChangeFrame';

export interface Keyboard {
  isVisible(): boolean;
  /** Whether it is visible for this app. An iPad's keyboard also covers, and is reported to, the app beside the one typed in. */
  isOurs(): boolean;
  /** The keyboard's frame while it is shown, else null. */
  metrics(): KeyboardFrame | null;
  dismiss(): void;
  subscribe(event: KeyboardEvent, listener: (frame: KeyboardFrame) => void): Subscription;
}

/** A keyboard that is shown and hidden by hand: tests use it, and the browser page to make hand-offs visible. */
export function createManualKeyboard() {
  let frame: KeyboardFrame | null = null;
  const listeners = createListeners<[KeyboardEvent, KeyboardFrame]>();
  const hidden: KeyboardFrame = { height: 0, durationMs: 0 };
  const keyboard = {
    isVisible: () => frame !== null,
    isOurs: () => frame !== null,
    metrics: () => frame,
    dismiss: () => keyboard.hide(),
    subscribe: (event: KeyboardEvent, listener: (frame: KeyboardFrame) => void) =>
      listeners.add((happened, at) => {
        if (happened === event) listener(at);
      }),
    show(height: number, durationMs = 0) {
      const next = { height, durationMs };
      const wasVisible = frame !== null;
      listeners.notify('willChangeFrame', next);
      if (!wasVisible) listeners.notify('willShow', next);
      frame = next;
      if (!wasVisible) listeners.notify('didShow', next);
      listeners.notify('didChangeFrame', next);
    },
    hide() {
      if (!frame) return;
      listeners.notify('willChangeFrame', hidden);
      listeners.notify('willHide', hidden);
      frame = null;
      listeners.notify('didHide', hidden);
      listeners.notify('didChangeFrame', hidden);
    },
  };
  return keyboard satisfies Keyboard;
}

export const keyboard = createPort<Keyboard>(createManualKeyboard());
