import { Platform, Pressable, StyleSheet } from 'react-native';

export interface BackdropProps {
  onPress: () => void;
  /** Exposes the backdrop as a button to a phone's screen reader. */
  accessibilityLabel?: string;
  testID?: string;
}

// In a browser a modal focuses its first focusable element, and with a `tabIndex` of -1 the backdrop would be one. It
// can't show the focus, so there it has no `tabIndex`; Escape closes the modal.
const UNFOCUSABLE = { tabIndex: Platform.OS === 'web' ? null : -1 } as object;

/** The pressable area around an overlay's card. */
export function Backdrop({ onPress, accessibilityLabel, testID }: BackdropProps) {
  const isButton = accessibilityLabel !== undefined && Platform.OS !== 'web';
  return (
    <Pressable
      accessible={isButton}
      {...(isButton && { accessibilityRole: 'button', accessibilityLabel })}
      {...UNFOCUSABLE}
      onPress={onPress}
      style={StyleSheet.absoluteFill}
      testID={testID}
    />
  );
}
