import { Children, Fragment, isValidElement, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CoreText, type CoreTextProps } from '../../core';
import { radii, spacing, useTheme } from '../../theme';
import { useViewStyles } from './view-styles';

export const SETTINGS_SECTION_LINE_TEST_ID = 'settings-section-line';
export const SETTINGS_SECTION_ROW_INSET = spacing.s0150;

/** Flattens fragments. A row's key includes its fragments' keys, so it survives changes of its neighbours. */
const rowsOf = (children: ReactNode, path = ''): { key: string; row: ReactNode }[] =>
  Children.toArray(children).flatMap((row) => {
    if (!isValidElement<{ children?: ReactNode }>(row)) return [];
    const key = `${path}${row.key}`;
    return row.type === Fragment ? rowsOf(row.props.children, key) : [{ key, row }];
  });

/** A card of settings rows with lines between them. Leave out absent rows: one that renders null keeps its line. */
export function SettingsSectionCard({ children, testID }: { children?: ReactNode; testID?: string }) {
  const { colors } = useTheme();
  const lineStyle = [styles.line, { backgroundColor: colors.borderBase }];
  return (
    <View style={[styles.card, { backgroundColor: colors.backgroundBase }]} testID={testID}>
      {rowsOf(children).map(({ key, row }, index) => (
        <Fragment key={key}>
          {index > 0 && <View style={lineStyle} testID={SETTINGS_SECTION_LINE_TEST_ID} />}
          <View style={styles.inset}>{row}</View>
        </Fragment>
      ))}
    </View>
  );
}

type HeaderProps = Pick<CoreTextProps, 'children' | 'transform' | 'testID'>;

/** The small heading above a card, aligned with its rows. */
export const ChatSettingsSectionHeader = ({ children, transform, testID }: HeaderProps) => (
  <View style={[styles.inset, styles.header]} testID={testID}>
    <CoreText bold color="alt-2" transform={transform} accessibilityRole="header">
      {children}
    </CoreText>
  </View>
);

/** The large title of a group of sections. */
export const SectionHeader = ({ children }: { children: ReactNode }) => (
  <View style={useViewStyles().sectionHeaderStyle}>
    <CoreText type="heading" bold muted accessibilityRole="header">
      {children}
    </CoreText>
  </View>
);

const styles = StyleSheet.create({
  card: { borderRadius: radii.large, overflow: 'hidden' },
  line: { height: StyleSheet.hairlineWidth },
  inset: { paddingHorizontal: SETTINGS_SECTION_ROW_INSET },
  header: { paddingTop: spacing.s0150, paddingBottom: spacing.s0050 },
});
