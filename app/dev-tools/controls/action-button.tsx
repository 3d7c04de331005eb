import { StyleSheet } from 'react-native';
import { CoreInteractive, CoreText, createThemeStyles, spacing, useTheme } from '#app/components';

interface ActionButtonProps {
  label: string;
  /** A muted second line. */
  detail?: string;
  accessibilityLabel?: string;
  disabled?: boolean;
  onPress(): void;
  testID: string;
}

/** The full-row button of every tab. */
export function ActionButton({ label, detail, ...button }: ActionButtonProps) {
  const styles = stylesOf(useTheme());
  return (
    <CoreInteractive
      {...button}
      labelReplacesText
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <CoreText bold muted={button.disabled}>
        {label}
      </CoreText>
      {detail ? (
        <CoreText type="caption" muted>
          {detail}
        </CoreText>
      ) : null}
    </CoreInteractive>
  );
}

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    button: {
      justifyContent: 'center',
      minHeight: 44,
      paddingHorizontal: spacing.s0150,
      paddingVertical: spacing.s0100,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.borderBase,
      borderRadius: radii.large,
      backgroundColor: colors.backgroundElevation1,
    },
    pressed: { backgroundColor: colors.backgroundElevation2 },
  }),
);
