import { useWindowDimensions } from 'react-native';
import { resolveLandscapeTrayHeight, resolvePortraitTrayHeight } from './heights';
import { usePortraitKeyboardHeightAtOpen } from './portrait-keyboard-height';

export interface TrayHeight {
  isLandscape: boolean;
  /** The cap on the tray's height while `matchedTotalHeight` is null. */
  fallbackMaxHeight: number;
  /** The exact height of a tray that takes the portrait keyboard's place. */
  matchedTotalHeight: number | null;
}

/** The height of a tray. Follows the window; the keyboard's height is the one known when the caller mounted. */
export function useTrayHeight(matchKeyboardHeight: boolean): TrayHeight {
  const { width, height } = useWindowDimensions();
  const keyboardHeight = usePortraitKeyboardHeightAtOpen();
  const isLandscape = width > height;
  const isMatched = matchKeyboardHeight && !isLandscape && keyboardHeight > 0;
  return {
    isLandscape,
    fallbackMaxHeight: isLandscape ? resolveLandscapeTrayHeight(height) : resolvePortraitTrayHeight(height),
    matchedTotalHeight: isMatched ? resolvePortraitTrayHeight(height, keyboardHeight) : null,
  };
}

/** Whether a tray that matches the keyboard's height has such a height to match. */
export const usePortraitKeyboardFrameActive = (): boolean => useTrayHeight(true).matchedTotalHeight !== null;
