import { StyleSheet } from 'react-native';
import { DoubleTapShield, TouchArea } from '../core';

export interface BackdropProps {
  onPress: () => void;
  testID?: string;
}

/**
 * The pressable area around an overlay's card. The second tap of a double tap that opened the overlay doesn't press it.
 * Screen readers have `ScreenReaderClose` for it.
 */
export const Backdrop = (props: BackdropProps) => (
  <>
    <TouchArea {...props} style={StyleSheet.absoluteFill} />
    <DoubleTapShield isOpenedByTap />
  </>
);
