import type { EdgeInsets } from 'react-native-safe-area-context';

/** The insets of a feed that the host has placed below the status bar. */
export const resolveInsets = (insets: EdgeInsets): EdgeInsets =>
  insets.top === 0 ? insets : { ...insets, top: 0 };
