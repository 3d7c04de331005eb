import type { AccessibilityState, AccessibilityValue } from 'react-native';

/** The toolkit's older records for state and value say nothing in a browser; these names work everywhere. */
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
