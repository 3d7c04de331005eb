import { Platform, type ViewStyle } from 'react-native';

/** Keeps a timeline running from left to right in right-to-left languages. */
export const TIMELINE_DIRECTION = (
  Platform.OS === 'web' ? { writingDirection: 'ltr' } : { direction: 'ltr' }
) as ViewStyle;
