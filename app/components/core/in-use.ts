import { useScreenReaderEnabled } from '#app/platform';
import { useHasFocus } from './keyboard-focus';

/**
 * Whether somebody may be on a message that leaves by itself: the focus is in it, or a screen reader is on. Its countdown
 * must wait meanwhile if it has a button. Spread `focusProps` on the message's view.
 */
export function useInUse() {
  const { hasFocus, focusProps } = useHasFocus();
  return { isInUse: useScreenReaderEnabled() || hasFocus, focusProps };
}
