import type { ReactNode, Ref } from 'react';
import { type HostInstance, Pressable, StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText, useTextScale } from '../core';
import type { IconComponent } from '../icons';
import { spacing, useTheme } from '../theme';
import { ACTION_SIZE, type ShareActionProgress, ShareActionProgressRing } from './progress-ring';

const COLUMN_WIDTH = 70;

interface ShareSheetActionButtonProps {
  icon: IconComponent;
  label: string;
  onPress(): void;
  disabled?: boolean;
  /** Whether the action's menu is open, for an action that opens one. */
  expanded?: boolean;
  /** Receives the view around the button, to anchor a menu at. */
  anchorRef?: Ref<HostInstance>;
  progress?: ShareActionProgress;
  testID?: string;
  /** Rendered under the label. */
  children?: ReactNode;
}

/** One action of a share sheet: a round button over its label. */
export function ShareSheetActionButton({
  icon: Icon,
  label,
  onPress,
  disabled = false,
  expanded,
  anchorRef,
  progress,
  testID,
  children,
}: ShareSheetActionButtonProps) {
  const { colors } = useTheme();
  // Large labels would run into each other.
  const width = COLUMN_WIDTH * Math.max(1, useTextScale());
  return (
    <View style={[styles.column, { width }]}>
      <View ref={anchorRef} collapsable={false}>
        <CoreInteractive
          onPress={onPress}
          disabled={disabled}
          accessibilityLabel={label}
          accessibilityState={expanded === undefined ? { disabled } : { disabled, expanded }}
          style={({ pressed }) => [
            styles.button,
            { backgroundColor: colors.backgroundAlt, opacity: disabled ? 0.5 : pressed ? 0.7 : 1 },
          ]}
          testID={testID}
        >
          <Icon size={24} fillColor={disabled ? 'textAlt2' : 'textBase'} />
          {progress && <ShareActionProgressRing {...progress} accessibilityLabel={label} />}
        </CoreInteractive>
      </View>
      {/* Viewers also tap the label. For screen readers and the keyboard, the button carries it. */}
      <Pressable
        aria-hidden
        accessible={false}
        tabIndex={-1}
        disabled={disabled}
        onPress={onPress}
        style={styles.label}
      >
        <CoreText type="caption" textAlign="center" color={disabled ? 'alt-2' : 'base'}>
          {label}
        </CoreText>
      </Pressable>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', padding: spacing.s05 },
  button: {
    width: ACTION_SIZE,
    height: ACTION_SIZE,
    borderRadius: ACTION_SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: spacing.s05,
  },
  // A long word takes the column's padding, and a part of the gap between two, before it breaks.
  label: { alignSelf: 'stretch', marginHorizontal: -spacing.s0075 },
});
