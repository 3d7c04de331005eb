/*
 * Draws a caption with an optional icon, and wraps it in a button only when `onPress` is given.
 * Without `maxWidth` the caption is plain text; with it, the caption becomes a marquee that
 * reveals its end.
 */
import { type DimensionValue, StyleSheet, View, type ViewStyle } from 'react-native';
import { CoreInteractive, type CoreInteractiveProps, CoreText } from '../core';
import type { IconComponent } from '../icons';
import { radii, spacing, useTheme } from '../theme';
import { RevealMarqueeLabel } from './reveal-marquee-label';

/**
 * `pressable` styles the button around a tag, and `fills` stretches the tag inside it.
 */
const styles = StyleSheet.create({
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 4,
    paddingHorizontal: 6,
    paddingVertical: 2,
    overflow: 'hidden',
  },
  icon: { flexShrink: 0 },
  shrinks: { minWidth: 0 },
  fills: { alignSelf: 'stretch' },
  pressable: { alignSelf: 'flex-start', flexShrink: 1 },
  pressed: { opacity: 0.6 },
});
/** A tag's touch area grows little, because tags stand close together. */
const HIT_SLOP = { top: spacing.s0075, bottom: spacing.s0075 };

export interface ContentMetadataTagProps extends Pick<CoreInteractiveProps, 'onPress' | 'testID'> {
  /**
   * A plain string, because it also serves as the button's accessibility label.
   */
  children: string;
  icon?: { component: IconComponent; accessibilityLabel?: string };
  /** The tag's maximum width. A longer caption scrolls to reveal its end. */
  maxWidth?: number | `${number}%`;
  /** Gives the tag colours that suit a video or an image beneath. */
  overlay?: boolean;
  rounded?: boolean;
  /**
   * Takes precedence over the background that `overlay` or the theme would give, but leaves the
   * text colour alone.
   */
  background?: string;
  nativeCollapsable?: boolean;
}

/** A small tag on or beside media. */
export function ContentMetadataTag({
  children,
  icon,
  maxWidth,
  onPress,
  overlay = false,
  rounded = false,
  background,
  nativeCollapsable,
  testID,
}: ContentMetadataTagProps) {
  const { colors } = useTheme();
  const color = overlay ? 'overlay' : 'base';
  const isLimited = maxWidth !== undefined;
  // In a button, the limit is on the button and the tag takes 100% of it. Otherwise a percentage
  // would count twice: 50% of 50% is 25%. A rounded tag with an icon starts with a padding of 2
  // instead of 6.
  const own: ViewStyle = {
    maxWidth: isLimited && onPress ? '100%' : (maxWidth as DimensionValue),
    borderRadius: rounded ? radii.rounded : radii.large,
    backgroundColor: background ?? (overlay ? 'rgba(0, 0, 0, 0.7)' : colors.backgroundTag),
    ...(rounded && icon && { paddingStart: 2 }),
  };
  // The test id goes to the outermost element, so the tag leaves it to the button when there is
  // one.
  const tag = (
    <View
      style={[styles.tag, isLimited && styles.shrinks, isLimited && onPress && styles.fills, own]}
      testID={onPress ? undefined : testID}
    >
      {icon && (
        <View style={styles.icon}>
          <icon.component
            size={16}
            fillColor={overlay ? '#fff' : 'textBase'}
            title={icon.accessibilityLabel}
          />
        </View>
      )}
      {isLimited ? (
        <RevealMarqueeLabel color={color} nativeCollapsable={nativeCollapsable}>
          {children}
        </RevealMarqueeLabel>
      ) : (
        <CoreText type="caption" color={color}>
          {children}
        </CoreText>
      )}
    </View>
  );
  if (!onPress) return tag;
  return (
    <CoreInteractive
      accessibilityLabel={children}
      onPress={onPress}
      hitSlop={HIT_SLOP}
      style={({ pressed }) => [styles.pressable, { maxWidth }, pressed && styles.pressed]}
      testID={testID}
    >
      {tag}
    </CoreInteractive>
  );
}
