import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CoreText, StatusMessage, spacing, useTheme } from '#app/components';

interface ChatNoticeRowProps {
  icon: ReactNode;
  label: string;
  backgroundColor?: string;
  /** What the viewer can do about it. */
  action?: ReactNode;
  testID: string;
}

/** A line above the composer about the state of chat. Screen readers announce it. */
export function ChatNoticeRow({ icon, label, backgroundColor, action, testID }: ChatNoticeRowProps) {
  const { colors } = useTheme();
  return (
    <View
      testID={testID}
      style={[
        styles.row,
        { borderTopColor: colors.borderBase, backgroundColor: backgroundColor ?? colors.backgroundBody },
      ]}
    >
      <StatusMessage message={label}>
        <View accessible accessibilityRole="text" accessibilityLabel={label} style={styles.notice}>
          {icon}
          <View testID={`${testID}-title`} style={styles.title}>
            <CoreText bold color="alt-2" numberOfLines={2}>
              {label}
            </CoreText>
          </View>
        </View>
      </StatusMessage>
      {action}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0050,
    paddingHorizontal: spacing.s0200,
    paddingVertical: spacing.s0100,
    borderTopWidth: 1,
  },
  notice: { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: spacing.s0050 },
  title: { flex: 1, minWidth: 0 },
});
