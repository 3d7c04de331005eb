import { useEffect, useRef } from 'react';
import { AccessibilityInfo, type HostInstance, Platform } from 'react-native';
import { accessibility } from '#app/platform';

/** Moves the screen reader's focus to a view. In a browser the view must be focusable. */
export function moveScreenReaderTo(view: HostInstance): void {
  if (Platform.OS === 'web') view.focus();
  else AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}

/**
 * The ref for the heading of a view that takes the place of the pressed control, such as a sheet's next step. A screen
 * reader goes on there, and reads it.
 */
export function useReadFirst() {
  const heading = useRef<HostInstance>(null);
  useEffect(() => {
    if (heading.current && accessibility().get().isScreenReaderOn) moveScreenReaderTo(heading.current);
  }, []);
  return heading;
}
