import { createContext, type Dispatch, memo, type SetStateAction, useContext, useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { noop } from '#app/platform';
import { CoreText, Interactable, type InteractableProps } from '../core';
import { IconCheck, type IconComponent } from '../icons';
import { spacing, useTheme } from '../theme';

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0150,
    minHeight: 44,
    paddingHorizontal: spacing.s0100,
    paddingVertical: spacing.s0100,
  },
  label: { flexGrow: 1, flexShrink: 1 },
  heading: { paddingHorizontal: spacing.s0100, marginVertical: spacing.s0100 },
  separator: {
    borderTopWidth: 1,
    marginTop: spacing.s0100,
    marginHorizontal: spacing.s0050,
    paddingBottom: spacing.s0100,
  },
});

/** Sets how many rows a menu has. Each of them counts itself, since any component can render one. */
export const RowCountContext = createContext<Dispatch<SetStateAction<number>>>(noop);

function useCountedRow(): void {
  const setRowCount = useContext(RowCountContext);
  // Before the browser or phone shows the change.
  useLayoutEffect(() => {
    setRowCount((count) => count + 1);
    return () => setRowCount((count) => count - 1);
  }, [setRowCount]);
}

export interface DropDownMenuItemProps
  extends Pick<InteractableProps, 'onPress' | 'disabled' | 'accessibilityLabel' | 'testID'> {
  id?: string;
  children: string;
  figure?: { icon: IconComponent };
  /** Marks the current one of several choices. */
  selected?: boolean;
  /** Gives the row the role of a menu item or a choice. Turn this off for a row outside a menu. */
  addRole?: boolean;
}

export function DropDownMenuItem({
  children,
  figure,
  selected,
  addRole = true,
  accessibilityLabel,
  ...rest
}: Omit<DropDownMenuItemProps, 'id'>) {
  useCountedRow();
  const Icon = figure?.icon;
  const isChoice = selected !== undefined;
  return (
    <Interactable
      {...rest}
      meaning={children}
      borderRadius="medium"
      accessibilityRole={addRole ? (isChoice ? 'radio' : 'menuitem') : 'button'}
      accessibilityState={addRole && isChoice ? { checked: selected } : undefined}
      accessibilityLabel={accessibilityLabel ?? children}
      style={styles.row}
    >
      {Icon && <Icon size={20} fillColor="textBase" />}
      <View style={styles.label}>
        <CoreText bold={selected}>{children}</CoreText>
      </View>
      {selected && <IconCheck size={20} fillColor="textBase" />}
    </Interactable>
  );
}

export const DropDownMenuHeading = memo(function DropDownMenuHeading({
  children,
  testID = 'drop-down-menu-heading',
}: {
  children: string;
  testID?: string;
}) {
  return (
    <View style={styles.heading} testID={testID}>
      <CoreText type="body" color="alt-2" bold>
        {children}
      </CoreText>
    </View>
  );
});
DropDownMenuHeading.displayName = 'DropDownMenuHeading';

export const DropDownMenuSeparator = memo(function DropDownMenuSeparator({
  testID = 'drop-down-menu-separator',
}: {
  testID?: string;
}) {
  const { colors } = useTheme();
  return (
    <View
      accessibilityRole="none"
      style={[styles.separator, { borderColor: colors.borderBase }]}
      testID={testID}
    />
  );
});
DropDownMenuSeparator.displayName = 'DropDownMenuSeparator';
