import { StyleSheet, View } from 'react-native';
import { CoreInteractive, CoreText, createThemeStyles, spacing, useTheme } from '#app/components';
import type { ModLogsTab, ModLogsTabKey } from './summary';

const TEST_ID = 'mod-logs-tabs';

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.borderBase,
    },
    tab: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      minHeight: 44,
      paddingVertical: spacing.s0050,
      borderBottomWidth: 3,
      borderBottomColor: 'transparent',
    },
    selected: { borderBottomColor: colors.fillBrand },
  }),
);

interface ModLogsTabsProps {
  tabs: readonly ModLogsTab[];
  activeKey: ModLogsTabKey;
  onChange(key: ModLogsTabKey): void;
}

export function ModLogsTabs({ tabs, activeKey, onChange }: ModLogsTabsProps) {
  const styles = stylesOf(useTheme());
  return (
    <View accessibilityRole="tablist" style={styles.row} testID={TEST_ID}>
      {tabs.map(({ key, label, badge, accessibilityLabel }) => {
        const selected = key === activeKey;
        return (
          <CoreInteractive
            key={key}
            accessibilityRole="tab"
            accessibilityLabel={accessibilityLabel}
            accessibilityState={{ selected }}
            onPress={() => selected || onChange(key)}
            style={[styles.tab, selected && styles.selected]}
            testID={`${TEST_ID}-${key}`}
          >
            <CoreText type="caption" bold={selected} numberOfLines={1} adjustsFontSizeToFit>
              {label}
            </CoreText>
            {badge && (
              <CoreText type="caption" color="link" testID={`${TEST_ID}-${key}-count`}>
                {badge}
              </CoreText>
            )}
          </CoreInteractive>
        );
      })}
    </View>
  );
}
