import { type AccessibilityRole, type AccessibilityState, Platform } from 'react-native';

const IS_WEB = Platform.OS === 'web';

/** A browser has no accessibility actions, so there a row's control stays the accessible element. */
export const HAS_ACCESSIBILITY_ACTIONS = !IS_WEB;

/** A browser has no accessibility hints, so there a row is named by all of its text. */
export const HAS_ACCESSIBILITY_HINTS = !IS_WEB;

/** ARIA allows a menu item only inside a menu. */
export const MENU_ITEM_ROLE: AccessibilityRole = IS_WEB ? 'button' : 'menuitem';

/** Role and state of one choice among several: a menu item on a phone, a radio button in a browser. */
export const menuChoiceProps = (
  selected: boolean,
  disabled = false,
): { accessibilityRole: AccessibilityRole; accessibilityState: AccessibilityState } =>
  IS_WEB
    ? { accessibilityRole: 'radio', accessibilityState: { checked: selected, disabled } }
    : { accessibilityRole: 'menuitem', accessibilityState: { selected, disabled } };
