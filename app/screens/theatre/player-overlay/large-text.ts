import { PixelRatio } from 'react-native';

/** Read at each drawing; the phone draws the whole screen again when it changes. */
export const useIsLargeText = (): boolean => PixelRatio.getFontScale() > 1.4;
