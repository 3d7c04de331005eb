import type { AccessibilityState, AccessibilityValue } from 'react-native';

/** Maps `accessibilityState` and `accessibilityValue` to aria props, which also work in a browser. */
export const ariaOf = (state?: AccessibilityState, value?: AccessibilityValue) => ({
  'aria-selected': state?.selected,
  'aria-checked': state?.checked,
  'aria-expanded': state?.expanded,
  'aria-busy': state?.busy,
  'aria-valuemin': value?.min,
  'aria-valuemax': value?.max,
  'aria-valuenow': value?.now,
  'aria-valuetext': value?.text,
});
