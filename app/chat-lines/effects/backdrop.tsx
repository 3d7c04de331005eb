import { StyleSheet, View, type ViewProps } from 'react-native';

const styles = StyleSheet.create({
  backdrop: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
});

/** Fills its parent with decoration, which takes no touches and is hidden from screen readers. */
export const Backdrop = ({ style, ...props }: ViewProps) => (
  <View {...props} style={[styles.backdrop, style]} aria-hidden />
);
