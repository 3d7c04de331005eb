import type { GestureResponderEvent } from 'react-native';
import { holdTouchedLine, isOnLine } from '#app/chat-lines';
import { clock, keyboard, type TimerHandle } from '#app/platform';

const HOLD_MS = 500;
const MAX_DRIFT = 10;

/**
 * Props of a phone's list that let viewers hold a message while the keyboard is open, to answer it. The list keeps those touches
 * from its rows, since a tap has to close the keyboard.
 */
export function createHoldWhileTyping() {
  let timer: TimerHandle;
  let start = { pageX: 0, pageY: 0 };
  const cancel = () => clock().clearTimeout(timer);
  return {
    onTouchStart({ nativeEvent }: GestureResponderEvent): void {
      cancel();
      if (!isOnLine(nativeEvent) || nativeEvent.touches.length > 1 || !keyboard().isOurs()) return;
      start = nativeEvent;
      timer = clock().setTimeout(() => {
        // It would cover the menu until the finger lifts.
        keyboard().dismiss();
        holdTouchedLine();
      }, HOLD_MS);
    },
    onTouchMove({ nativeEvent: { pageX, pageY } }: GestureResponderEvent): void {
      if (Math.hypot(pageX - start.pageX, pageY - start.pageY) > MAX_DRIFT) cancel();
    },
    onTouchEnd: cancel,
    onTouchCancel: cancel,
  };
}
