/*
 * Lists the tabs of a chatter's mod logs as rows, each with its label and, if it has one, its
 * badge. useModLogsTabList turns the counts into tabs, and the rows keep the order it returns. A
 * press only reports the tab's key through onSelectTab; what opening means is up to the parent.
 */
import { StyleSheet, View } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  createThemeStyles,
  ForwardIcon,
  spacing,
  useTheme,
} from '#app/components';
import { type ModLogsCounts, type ModLogsTab, type ModLogsTabKey, useModLogsTabList } from '../logs';
import { ActionGroup } from './action-blocks';

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: spacing.s0100,
      minHeight: 48,
      paddingHorizontal: spacing.s0200,
      backgroundColor: colors.backgroundAlt,
    },
    label: { flex: 1 },
    pressed: { opacity: 0.7 },
  }),
);

/**
 * A tab without a badge shows no count but can still be pressed.
 */
function ModLogsSectionRow({ tab, onPress, testID }: { tab: ModLogsTab; onPress(): void; testID: string }) {
  const styles = stylesOf(useTheme());
  return (
    <CoreInteractive
      accessibilityLabel={tab.accessibilityLabel}
      labelReplacesText
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      testID={testID}
    >
      <View style={styles.label}>
        <CoreText bold>{tab.label}</CoreText>
      </View>
      {tab.badge && (
        <CoreText color="alt" testID={`${testID}-count`}>
          {tab.badge}
        </CoreText>
      )}
      <ForwardIcon size={16} fillColor="textAlt" />
    </CoreInteractive>
  );
}

export interface ModLogsSectionProps {
  counts: ModLogsCounts;
  onSelectTab(tab: ModLogsTabKey): void;
}

/**
 * Also starts the testIDs of the rows: a tab adds "-" and its key, and its count adds "-count"
 * after that.
 */
const TEST_ID = 'mod-logs-section';

/** The counts of a chatter's mod logs; each row opens its tab. */
export function ModLogsSection({ counts, onSelectTab }: ModLogsSectionProps) {
  // The hook is called inside the JSX, so this return must be reached on every render; an early
  // return above it would break the order of hooks.
  return (
    <ActionGroup direction="column" testID={TEST_ID}>
      {useModLogsTabList(counts).map((tab) => (
        <ModLogsSectionRow
          key={tab.key}
          tab={tab}
          onPress={() => onSelectTab(tab.key)}
          testID={`${TEST_ID}-${tab.key}`}
        />
      ))}
    </ActionGroup>
  );
}
