/*
 * Provides the rows of a card: a pressable row with an icon before its content, and a column that
 * draws hairlines between its children.
 */
import { Children, Fragment, isValidElement, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CoreInteractive, type IconComponent, useTheme } from '#app/components';

/**
 * Names of theme colours for the icon; the row's content isn't tinted by them.
 */
const COLORS = { base: 'textBase', link: 'textLink', error: 'textError' } as const;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16, paddingVertical: 14, gap: 16 },
  pressed: { opacity: 0.7 },
  content: { flex: 1, flexShrink: 1 },
});

export interface ActionRowProps {
  icon: IconComponent;
  color?: keyof typeof COLORS;
  onPress?: () => void;
  testID?: string;
  children?: ReactNode;
}

export const ActionRow = ({ icon: Icon, color = 'base', onPress, testID, children }: ActionRowProps) => (
  <CoreInteractive
    onPress={onPress}
    style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    testID={testID}
  >
    <Icon size={25} fillColor={COLORS[color]} />
    <View style={styles.content}>{children}</View>
  </CoreInteractive>
);

export interface SeparatedRowsProps {
  separatorTestID?: string;
  children?: ReactNode;
}

/**
 * `Children.toArray` drops null, undefined and booleans, so a row left out by a condition leaves
 * no stray line. Each child after the first gets a line above it: three rows have two. Rows
 * wrapped in one fragment count as a single child and get none between them.
 */
export function SeparatedRows({ separatorTestID, children }: SeparatedRowsProps) {
  const { colors } = useTheme();
  const separator = { height: StyleSheet.hairlineWidth, backgroundColor: colors.borderBase };
  return (
    <View>
      {Children.toArray(children).map((child, at) => (
        <Fragment key={isValidElement(child) ? child.key : at}>
          {at > 0 && <View style={separator} testID={separatorTestID} />}
          {child}
        </Fragment>
      ))}
    </View>
  );
}
