import type { GestureResponderEvent, HostInstance, NativeTouchEvent } from 'react-native';
import type { AnchorRef } from '#app/components';

/** The line that was touched last. Because of it, lines need neither refs nor long-press handlers of their own. */
let touched: { touch: NativeTouchEvent; hold(): void } | undefined;

/** Call when a line is touched. `onLongPress` gets the line, to anchor a menu at. */
export function touchLine(
  { nativeEvent, currentTarget }: GestureResponderEvent,
  onLongPress: (anchorRef: AnchorRef) => void,
): void {
  // A line inside this one has had the event before.
  if (touched?.touch === nativeEvent) return;
  const anchorRef = { current: currentTarget as HostInstance };
  touched = { touch: nativeEvent, hold: () => onLongPress(anchorRef) };
}

/** Whether a touch began on a line that can be held. */
export const isOnLine = (touch: NativeTouchEvent) => touched?.touch === touch;

/** Calls the long-press handler of the line that was touched, once for each touch. */
export function holdTouchedLine(): void {
  const line = touched;
  touched = undefined;
  line?.hold();
}
