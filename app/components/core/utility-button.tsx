import type { ReactNode } from 'react';
import { type GestureResponderEvent, Pressable, StyleSheet, Text } from 'react-native';
import { type ColorRole, createThemeStyles, useTheme } from '../theme';
import { MAX_FONT_SIZE_MULTIPLIER } from './core-text';
import { BUTTON_HIT_SLOPS } from './minimum-hit-area';

export type UtilityButtonVariant = 'info' | 'success' | 'warning' | 'destructive';

const COLORS: Record<UtilityButtonVariant, [rest: ColorRole, pressed: ColorRole, label: ColorRole]> = {
  info: ['backgroundButtonInfo', 'backgroundButtonInfoPressed', 'textButtonOnInfo'],
  success: ['backgroundButtonSuccess', 'backgroundButtonSuccessPressed', 'textButtonOnSuccess'],
  warning: ['backgroundButtonWarn', 'backgroundButtonWarnPressed', 'textButtonOnWarn'],
  destructive: ['backgroundButtonError', 'backgroundButtonErrorPressed', 'textButtonOnError'],
};

const stylesOf = createThemeStyles(({ radii, buttonMetrics, fontFamily }) =>
  StyleSheet.create({
    pill: { borderRadius: radii.rounded, alignItems: 'center', justifyContent: 'center', flexShrink: 0 },
    default: { height: buttonMetrics.heightDefault, paddingHorizontal: buttonMetrics.paddingXLarge },
    small: { height: buttonMetrics.heightSmall, paddingHorizontal: buttonMetrics.paddingX },
    defaultLabel: { fontFamily: fontFamily.bodySemibold, fontSize: buttonMetrics.textDefault },
    smallLabel: { fontFamily: fontFamily.bodySemibold, fontSize: buttonMetrics.textSmall },
  }),
);

export interface UtilityButtonProps {
  children?: ReactNode;
  variant: UtilityButtonVariant;
  size?: 'default' | 'small';
  onPress?: (event: GestureResponderEvent) => void;
  testID?: string;
  accessibilityLabel?: string;
}

/** The action of a status message, in the colour of its status. */
export function UtilityButton({
  children,
  variant,
  size = 'default',
  onPress,
  testID,
  accessibilityLabel,
}: UtilityButtonProps) {
  const theme = useTheme();
  const styles = stylesOf(theme);
  const [rest, down, label] = COLORS[variant];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
      hitSlop={BUTTON_HIT_SLOPS[size]}
      testID={testID}
      style={({ pressed }) => [
        styles.pill,
        styles[size],
        { backgroundColor: theme.colors[pressed ? down : rest] },
      ]}
    >
      <Text
        maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
        style={[styles[`${size}Label`], { color: theme.colors[label] }]}
      >
        {children}
      </Text>
    </Pressable>
  );
}

/** The variant for the action of a message of this status. */
export const utilityButtonVariantFor = <T extends string>(type: T) =>
  (type === 'error' ? 'destructive' : type) as T extends 'error' ? 'destructive' : T;
