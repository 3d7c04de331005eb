import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { BottomSheet, CoreText, radii, spacing, useTheme } from '#app/components';

interface MenuRowProps
  extends Pick<
    ComponentProps<typeof BottomSheet.Item>,
    'icon' | 'onPress' | 'testID' | 'accessibilityRole' | 'accessibilityState'
  > {
  label: string;
  danger?: boolean;
  centered?: boolean;
  /** An element at the row's end. It is for display only: the row takes the press. */
  trailing?: ReactNode;
}

export function MenuRow({ label, danger = false, centered = false, trailing, ...item }: MenuRowProps) {
  const { colors } = useTheme();
  const color = danger ? 'error' : 'base';
  let content: ReactNode = label;
  if (centered) {
    content = (
      <CoreText bold color={color} textAlign="center">
        {label}
      </CoreText>
    );
  } else if (trailing) {
    content = (
      <View style={styles.line}>
        <View style={styles.label}>
          <CoreText bold color={color}>
            {label}
          </CoreText>
        </View>
        <View aria-hidden pointerEvents="none">
          {trailing}
        </View>
      </View>
    );
  }
  return (
    <BottomSheet.Item
      {...item}
      color={color}
      accessibilityLabel={label}
      style={({ pressed }) => [
        styles.row,
        { backgroundColor: pressed ? colors.backgroundAlt : colors.backgroundBase },
      ]}
    >
      {content}
    </BottomSheet.Item>
  );
}

/** Rounds a set of rows. Its background shows between them as separators. */
export function MenuGroup({ children, testID }: { children: ReactNode; testID?: string }) {
  const { colors } = useTheme();
  return (
    <View style={[styles.group, { backgroundColor: colors.borderBase }]} testID={testID}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: spacing.s0200 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.s0100 },
  // A text by itself doesn't shrink on a phone.
  label: { flexShrink: 1 },
  group: { gap: 1, borderRadius: radii.extraLarge, overflow: 'hidden' },
});
