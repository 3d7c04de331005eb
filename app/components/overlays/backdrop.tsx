import { Platform, Pressable, StyleSheet } from 'react-native';

export interface BackdropProps {
  onPress: () => void;
  /** Exposes the backdrop as a button to a phone's screen reader. */
  accessibilityLabel?: string;
  testID?: string;
}

// A modal in a browser focuses the first element that it can, which should be one that shows the focus; with -1 the
// backdrop could still take it. Escape closes the modal.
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
