/*
 * Turns a variant, a size and a theme into a pressable row of icon, label and trailing content.
 * Two tables hold the names of theme tokens, and `buildStyles` resolves them into finished styles
 * for each pairing. A render then picks its entry by `[variant][size]` and chooses between the
 * resting, pressed and disabled look. Presses go to `SteadyInteractive`, together with the
 * `meaning` of what the button says.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, type ViewStyle } from 'react-native';
import type { IconComponent } from '../icons';
import { type ColorRole, createThemeStyles, type Theme, useTheme } from '../theme';
import type { CoreInteractiveProps } from './core-interactive';
import { MAX_FONT_SIZE_MULTIPLIER } from './core-text';
import { BUTTON_HIT_SLOPS } from './minimum-hit-area';
import { SteadyInteractive } from './steady-interactive';

/**
 * Holds names of colour roles, not colours, so one table serves any theme. A null `rest` means no
 * fill at rest and none when disabled either, though a press still shows one.
 */
const VARIANTS = {
  primary: { rest: 'fillBrand', pressed: 'fillBrandHover', label: 'buttonPrimaryTextColor' },
  secondary: { rest: 'backgroundButtonSecondary', pressed: 'backgroundAlt', label: 'textBase' },
  text: { rest: null, pressed: 'backgroundInteractableActive', label: 'textLink' },
  alert: {
    rest: 'backgroundButtonDestructive',
    pressed: 'backgroundButtonDestructivePressed',
    label: 'textButtonOnDestructive',
  },
  success: {
    rest: 'backgroundButtonSuccess',
    pressed: 'backgroundButtonSuccessPressed',
    label: 'textButtonOnSuccess',
  },
} as const satisfies Record<string, { rest: ColorRole | null; pressed: ColorRole; label: ColorRole }>;

/**
 * `height` and `text` are keys into the theme's `buttonMetrics`, while `padding` and `icon` are
 * used as the numbers they are.
 */
const SIZES = {
  small: { height: 'heightSmall', padding: 12, text: 'textSmall', icon: 16 },
  default: { height: 'heightDefault', padding: 16, text: 'textDefault', icon: 20 },
  large: { height: 'heightLarge', padding: 24, text: 'textDefault', icon: 20 },
} as const satisfies Record<
  string,
  { height: keyof Theme['buttonMetrics']; padding: number; text: keyof Theme['buttonMetrics']; icon: number }
>;

/**
 * Follows the table's keys, so a new row also needs its entry in what `buildStyles` returns, or
 * the lookup in `Button` no longer type-checks.
 */
type Variant = keyof typeof VARIANTS;
type Size = keyof typeof SIZES;

function buildStyles({ colors, buttonMetrics, fontFamily, radii, spacing }: Theme) {
  // Sets a minimum height, not a fixed one, so a label that wraps or is enlarged can make the
  // button taller.
  const box = (size: Size, background?: string): ViewStyle => ({
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.s0075,
    minHeight: buttonMetrics[SIZES[size].height],
    paddingHorizontal: SIZES[size].padding,
    paddingVertical: spacing.s0050,
    borderRadius: radii.rounded,
    backgroundColor: background,
  });
  // The three boxes differ in nothing but background, so pressing or disabling a button doesn't
  // move its neighbours. `color` stays outside the style sheet because it is a bare string, which
  // the icon takes as its fill.
  const looks = (variant: Variant, size: Size) => {
    const { rest, pressed, label } = VARIANTS[variant];
    // `flexShrink` lets a long label wrap within the row instead of pushing the icon or the
    // trailing content out.
    const text = (color: string) =>
      ({
        color,
        fontFamily: fontFamily.bodySemibold,
        fontSize: buttonMetrics[SIZES[size].text],
        lineHeight: 20,
        textAlign: 'center',
        flexShrink: 1,
      }) as const;
    return {
      ...StyleSheet.create({
        rest: box(size, rest ? colors[rest] : undefined),
        pressed: box(size, colors[pressed]),
        disabled: box(size, rest ? colors.backgroundButtonDisabled : undefined),
        label: text(colors[label]),
        disabledLabel: text(colors.textButtonDisabled),
      }),
      color: colors[label],
    };
  };
  const sizes = (variant: Variant) => ({
    small: looks(variant, 'small'),
    default: looks(variant, 'default'),
    large: looks(variant, 'large'),
  });
  // Builds 15 looks in one go, five variants by three sizes, which is too much to repeat in each
  // render. Go through `stylesOf`.
  return {
    primary: sizes('primary'),
    secondary: sizes('secondary'),
    text: sizes('text'),
    alert: sizes('alert'),
    success: sizes('success'),
  };
}

const stylesOf = createThemeStyles(buildStyles);
// Full-width buttons in one row share its width.
const layout = StyleSheet.create({ full: { width: '100%', flexShrink: 1 } });

export interface ButtonProps
  extends Pick<
    CoreInteractiveProps,
    | 'onPress'
    | 'disabled'
    | 'hitSlop'
    | 'accessibilityLabel'
    | 'labelReplacesText'
    | 'accessibilityHint'
    | 'accessibilityState'
    | 'accessibilityValue'
    | 'testID'
  > {
  /** A text that has just changed takes no tap, so what counts or ticks belongs in `trailing`. */
  children?: ReactNode;
  variant?: Variant;
  size?: Size;
  fullWidth?: boolean;
  /**
   * The component itself, not an element, since the button sets its size and fill: 20 and the
   * label's colour at the default size.
   */
  icon?: IconComponent;
  /** The gap between the icon and the label. */
  iconGap?: number;
  /** Rendered after the label. */
  trailing?: ReactNode;
  /** What the button says, if a change of `trailing` matters as much as one of the text. A price does. */
  meaning?: string;
}

/**
 * `meaning` falls back to the children only if they are a single string; mixed children such as
 * `{count} left` arrive as an array and leave it undefined. Disabled wins over pressed, and an
 * `iconGap` of 0 still counts, since only undefined keeps the default gap.
 */
export function Button({
  children,
  variant = 'primary',
  size = 'default',
  fullWidth = false,
  icon: Icon,
  iconGap,
  trailing,
  meaning = typeof children === 'string' ? children : undefined,
  disabled = false,
  hitSlop = BUTTON_HIT_SLOPS[size],
  ...rest
}: ButtonProps) {
  const theme = useTheme();
  const styles = stylesOf(theme)[variant][size];
  return (
    <SteadyInteractive
      {...rest}
      meaning={meaning}
      disabled={disabled}
      hitSlop={hitSlop}
      style={({ pressed }) => [
        disabled ? styles.disabled : pressed ? styles.pressed : styles.rest,
        fullWidth && layout.full,
        iconGap !== undefined && { gap: iconGap },
      ]}
    >
      {Icon && (
        <Icon size={SIZES[size].icon} fillColor={disabled ? theme.colors.textButtonDisabled : styles.color} />
      )}
      <Text
        style={disabled ? styles.disabledLabel : styles.label}
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        // The second line is for large text on a narrow screen.
        numberOfLines={2}
      >
        {children}
      </Text>
      {trailing}
    </SteadyInteractive>
  );
}
