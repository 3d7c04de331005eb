import { type AccessibilityActionInfo, Platform } from 'react-native';

/** VoiceOver needs no such actions, and would offer them by these English names. */
const unnamed = (...names: string[]): readonly AccessibilityActionInfo[] =>
  Platform.OS === 'ios' ? [] : names.map((name) => ({ name }));

/** The `accessibilityActions` by which TalkBack presses a view. VoiceOver calls `onAccessibilityTap`. */
export const PRESS_ACTIONS = unnamed('activate');

/** The `accessibilityActions` of a view that a screen reader can adjust. VoiceOver sends them without being told. */
export const ADJUST_ACTIONS = unnamed('increment', 'decrement');
