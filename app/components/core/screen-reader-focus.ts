import { AccessibilityInfo, Platform, type View } from 'react-native';

/** Moves the screen reader's focus to a view. In a browser the view must be focusable. */
export function moveScreenReaderTo(view: View): void {
  if (Platform.OS === 'web') view.focus();
  else AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}
