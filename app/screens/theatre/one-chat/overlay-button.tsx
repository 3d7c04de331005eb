/*
 * Draws a fixed-size round button around an icon; the caller supplies the colour, and the
 * remaining props pass straight to the interactive wrapper.
 */
import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import { CoreInteractive, radii } from '#app/components';
import { ACTION_SIZE } from './placement';

interface OverlayButtonProps {
  icon: ReactElement;
  /**
   * The button shows no text, so a screen reader depends on this label.
   */
  accessibilityLabel: string;
  onPress(): void;
  backgroundColor: string;
  disabled?: boolean;
  testID: string;
}

/** A round button over the video. */
export const OverlayButton = ({ icon, backgroundColor, disabled = false, ...button }: OverlayButtonProps) => (
  <CoreInteractive
    {...button}
    accessibilityRole="button"
    disabled={disabled}
    style={[styles.button, { backgroundColor }, disabled && styles.disabled]}
  >
    {icon}
  </CoreInteractive>
);

/**
 * `countActionsBesidePlayer` divides the free width by the same ACTION_SIZE, so size and count
 * change together.
 */
const styles = StyleSheet.create({
  button: {
    width: ACTION_SIZE,
    height: ACTION_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.rounded,
  },
  disabled: { opacity: 0.5 },
});
