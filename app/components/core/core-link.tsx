import { type GestureResponderEvent, Text, type TextStyle } from 'react-native';
import { useTheme } from '../theme';
import { MAX_FONT_SIZE_MULTIPLIER } from './core-text';

export interface CoreLinkProps {
  children: string;
  /** Any other name, such as "inherit", keeps the colour of the surrounding text. */
  variant?: 'default' | 'overlay' | (string & {});
  underline?: boolean;
  onPress?: (event: GestureResponderEvent) => void;
  /** With it, a long press doesn't count as a press. */
  onLongPress?: () => void;
  disabled?: boolean;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  size?: number;
  testID?: string;
}

/** Pressable text, alone or inside a sentence. */
export function CoreLink({
  children,
  variant = 'default',
  underline = true,
  onPress,
  onLongPress,
  disabled = false,
  accessibilityLabel,
  accessibilityHint,
  size,
  testID,
}: CoreLinkProps) {
  const { colors } = useTheme();
  const press = disabled ? undefined : onPress;
  const style: TextStyle = {
    textDecorationLine: underline ? 'underline' : 'none',
    opacity: disabled ? 0.5 : 1,
    ...(size && { fontSize: size }),
    ...(variant === 'default' && { color: colors.textLink }),
    ...(variant === 'overlay' && { color: colors.textOverlay }),
  };
  // In a browser, Text handles only pointer presses, so add the keyboard.
  const keyboard = {
    onKeyDown: (event: { key?: string; preventDefault(): void }) => {
      if (event.key !== 'Enter') return;
      event.preventDefault();
      press?.(event as unknown as GestureResponderEvent);
    },
  };
  return (
    <Text
      maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
      {...keyboard}
      style={style}
      onPress={press}
      onLongPress={onLongPress}
      disabled={disabled}
      accessibilityRole="link"
      accessibilityState={{ disabled }}
      aria-disabled={disabled}
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      testID={testID}
    >
      {children}
    </Text>
  );
}
