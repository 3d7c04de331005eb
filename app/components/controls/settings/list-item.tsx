import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CoreInteractive, type CoreInteractiveProps, CoreText, type CoreTextProps } from '../../core';
import { ForwardIcon, IconCheck } from '../../icons';
import { spacing } from '../../theme';
import { HAS_ACCESSIBILITY_HINTS, MENU_ITEM_ROLE, menuChoiceProps } from './accessibility';
import { disabledRow, RowLabel, SETTINGS_ICON_SIZE, type SettingsRowProps } from './row-parts';
import { useViewStyles } from './view-styles';

interface PressableRowProps extends SettingsRowProps {
  onPress?(): void;
  /** Defaults to the subtitle. */
  accessibilityHint?: string;
}

interface SettingsListItemProps
  extends PressableRowProps,
    Pick<CoreInteractiveProps, 'accessibilityState' | 'accessibilityValue'> {
  trailingElement?: ReactNode;
  titleColor?: CoreTextProps['color'];
}

/** A settings row that is pressed as a whole. */
export function SettingsListItem(props: SettingsListItemProps) {
  const { rowStyle } = useViewStyles();
  return (
    <CoreInteractive
      onPress={props.onPress}
      disabled={props.disabled}
      accessibilityRole={props.accessibilityRole ?? MENU_ITEM_ROLE}
      accessibilityState={props.accessibilityState}
      accessibilityValue={props.accessibilityValue}
      accessibilityLabel={HAS_ACCESSIBILITY_HINTS ? (props.accessibilityLabel ?? props.title) : undefined}
      accessibilityHint={props.accessibilityHint ?? props.subtitle}
      style={(state) => [rowStyle(state), props.disabled && disabledRow]}
      testID={props.testID}
    >
      <RowLabel {...props} />
      {props.trailingElement}
    </CoreInteractive>
  );
}

/** One choice among several, with a check mark when selected. */
export function SelectableSettingsListItem({ selected, ...row }: PressableRowProps & { selected: boolean }) {
  const checkID = row.testID && `${row.testID}-check`;
  return (
    <SettingsListItem
      {...menuChoiceProps(selected, row.disabled)}
      {...row}
      trailingElement={
        <View style={styles.check}>
          {selected && <IconCheck size={SETTINGS_ICON_SIZE} fillColor="textBase" testID={checkID} />}
        </View>
      }
    />
  );
}

/** The trailing element of a row that opens a page: the current value, if any, and a chevron or `icon`. */
export const SettingsDisclosure = ({ children, icon }: { children?: ReactNode; icon?: ReactNode }) => (
  <View style={styles.disclosure}>
    {typeof children === 'string' ? <CoreText color="alt-2">{children}</CoreText> : children}
    {icon ?? <ForwardIcon size={SETTINGS_ICON_SIZE} fillColor="textBase" />}
  </View>
);

const styles = StyleSheet.create({
  check: { width: 24, alignItems: 'center' },
  disclosure: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0050 },
});
