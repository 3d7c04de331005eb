import { use } from 'react';
import { Platform, useWindowDimensions } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { resolveLandscapeTrayHeight, resolvePortraitTrayHeight } from './heights';
import { usePortraitKeyboardHeightAtOpen } from './portrait-keyboard-height';

/**
 * The height of a portrait tray that takes the place of a keyboard of the given height. The tray lies above the window's
 * bottom inset, which the keyboard covers.
 */
export function usePortraitTrayHeight(keyboardHeight = 0): number {
  const { height } = useWindowDimensions();
  const inset = use(SafeAreaInsetsContext)?.bottom ?? 0;
  // Android measures the keyboard from the inset.
  return resolvePortraitTrayHeight(height, keyboardHeight - (Platform.OS === 'android' ? 0 : inset));
}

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
  const inset = use(SafeAreaInsetsContext)?.bottom ?? 0;
  const matchedHeight = usePortraitTrayHeight(keyboardHeight);
  const isMatched = matchKeyboardHeight && !isLandscape && keyboardHeight > 0;
  return {
    isLandscape,
    fallbackMaxHeight: isLandscape
      ? resolveLandscapeTrayHeight(height) - inset
      : resolvePortraitTrayHeight(height),
    matchedTotalHeight: isMatched ? matchedHeight : null,
  };
}

/** Whether a tray that matches the keyboard's height has such a height to match. */
export const usePortraitKeyboardFrameActive = (): boolean => useTrayHeight(true).matchedTotalHeight !== null;
