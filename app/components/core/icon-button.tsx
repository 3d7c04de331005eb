/*
 * Renders a round button that shows only an icon, so its label is required. The variant picks the
 * backgrounds at rest and while pressed, and the size picks the diameter and the default touch
 * area. `CoreInteractive` handles the press and hands the pressed state to the style function,
 * which combines the two and fades a disabled button.
 */
import type { ReactNode } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import { type ColorRole, createThemeStyles, useTheme } from '../theme';
import { CoreInteractive, type CoreInteractiveProps } from './core-interactive';
import { hitSlopFor } from './minimum-hit-area';

/**
 * A null role leaves the button without a background at rest, so its circle appears on press.
 */
const VARIANTS = {
  primary: { rest: 'backgroundButtonIconPrimary', pressed: 'backgroundButtonIconPrimaryPressed' },
  secondary: { rest: null, pressed: 'backgroundInteractableActive' },
  overlay: { rest: 'backgroundOverlay', pressed: 'backgroundButtonIconPrimaryPressed' },
} as const satisfies Record<string, { rest: ColorRole | null; pressed: ColorRole }>;

const DIAMETERS = { small: 32, default: 40, large: 48 } as const;
/**
 * A small button of 32 gets (44 - 32) / 2 = 6 on each side, and a default one of 40 gets 2. At 48,
 * a large one already exceeds the minimum of 44.
 */
const HIT_SLOPS = {
  small: hitSlopFor(DIAMETERS.small, DIAMETERS.small),
  default: hitSlopFor(DIAMETERS.default, DIAMETERS.default),
  large: undefined,
};

const stylesOf = createThemeStyles(({ colors, radii }) => {
  const circle = (role: ColorRole | null): ViewStyle => ({
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.rounded,
    backgroundColor: role ? colors[role] : undefined,
  });
  const looks = ({ rest, pressed }: { rest: ColorRole | null; pressed: ColorRole }) =>
    StyleSheet.create({ rest: circle(rest), pressed: circle(pressed) });
  return {
    primary: looks(VARIANTS.primary),
    secondary: looks(VARIANTS.secondary),
    overlay: looks(VARIANTS.overlay),
  };
});

const sizes = StyleSheet.create({
  small: { width: DIAMETERS.small, height: DIAMETERS.small },
  default: { width: DIAMETERS.default, height: DIAMETERS.default },
  large: { width: DIAMETERS.large, height: DIAMETERS.large },
  disabled: { opacity: 0.5 },
});

export interface IconButtonProps
  extends Pick<CoreInteractiveProps, 'onPress' | 'disabled' | 'hitSlop' | 'accessibilityState' | 'testID'> {
  /** The icon, rendered as given: the caller sets size and colour. */
  icon: ReactNode;
  accessibilityLabel: string;
  variant?: keyof typeof VARIANTS;
  size?: keyof typeof DIAMETERS;
  suppressPressedBackground?: boolean;
}

/**
 * `disabled` stays in `rest`, because it must reach `CoreInteractive` and also fade the button. A
 * `hitSlop` from the caller replaces the one for the size.
 */
export function IconButton({
  icon,
  variant = 'secondary',
  size = 'default',
  suppressPressedBackground = false,
  hitSlop = HIT_SLOPS[size],
  ...rest
}: IconButtonProps) {
  const styles = stylesOf(useTheme())[variant];
  return (
    <CoreInteractive
      {...rest}
      hitSlop={hitSlop}
      style={({ pressed }) => [
        pressed && !suppressPressedBackground ? styles.pressed : styles.rest,
        sizes[size],
        rest.disabled && sizes.disabled,
      ]}
    >
      {icon}
    </CoreInteractive>
  );
}
