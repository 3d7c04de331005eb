import { StyleSheet } from 'react-native';
import { CoreInteractive, type CoreInteractiveProps, CoreText } from '../core';
import { radii, spacing, tagMinHeight, useTheme } from '../theme';

const styles = StyleSheet.create({
  tag: {
    alignSelf: 'flex-start',
    alignItems: 'center',
    justifyContent: 'center',
    maxWidth: '100%',
    minHeight: tagMinHeight,
    paddingHorizontal: spacing.s0100,
    borderRadius: radii.rounded,
  },
  disabled: { opacity: 0.5 },
});
/** Tags stand close together. */
const HIT_SLOP = { top: spacing.s0075, bottom: spacing.s0075 };

export interface UserGeneratedTagProps
  extends Pick<CoreInteractiveProps, 'onPress' | 'disabled' | 'accessibilityLabel' | 'testID'> {
  label: string;
}

/** A tag that users wrote. */
export function UserGeneratedTag({
  label,
  disabled = false,
  accessibilityLabel = label,
  ...rest
}: UserGeneratedTagProps) {
  const { colors } = useTheme();
  return (
    <CoreInteractive
      {...rest}
      disabled={disabled}
      accessibilityLabel={accessibilityLabel}
      hitSlop={HIT_SLOP}
      style={[styles.tag, { backgroundColor: colors.backgroundTag }, disabled && styles.disabled]}
    >
      <CoreText type="caption" bold colorOverride="textTag" numberOfLines={1}>
        {label}
      </CoreText>
    </CoreInteractive>
  );
}
