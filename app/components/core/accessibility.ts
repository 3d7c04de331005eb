import {
  type AccessibilityRole,
  type AccessibilityState,
  type AccessibilityValue,
  Platform,
} from 'react-native';

/** The aria attributes of a selected control. A browser has a different one for each role. */
function selectionOf(role: AccessibilityRole, { selected, checked }: AccessibilityState = {}) {
  if (Platform.OS !== 'web' || role === 'tab') return { 'aria-selected': selected, 'aria-checked': checked };
  if (role === 'radio' || role === 'checkbox' || role === 'switch')
    return { 'aria-checked': checked ?? selected };
  return role === 'button' ? { 'aria-pressed': selected ?? checked } : { 'aria-current': selected };
}

/** The aria value of a control, which a browser allows only on a range. */
const rangeOf = (role: AccessibilityRole, value?: AccessibilityValue) =>
  (Platform.OS !== 'web' || role === 'adjustable' || role === 'progressbar') && {
    'aria-valuemin': value?.min,
    'aria-valuemax': value?.max,
    'aria-valuenow': value?.now,
    'aria-valuetext': value?.text,
  };

/** Maps `accessibilityState` and `accessibilityValue` to aria props, which also work in a browser. */
export const ariaOf = (role: AccessibilityRole, state?: AccessibilityState, value?: AccessibilityValue) => ({
  ...selectionOf(role, state),
  ...rangeOf(role, value),
  'aria-expanded': state?.expanded,
  'aria-busy': state?.busy,
});
