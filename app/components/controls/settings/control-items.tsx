/*
 * Builds settings rows around a switch, a checkbox or a drop-down list. The first two hand their
 * control and one press callback to `ControlSettingsListItem`, so touching the row does the same
 * as touching the control. Where accessibility actions exist, the row speaks for the control and
 * hides it; in a browser the control speaks for itself. The values belong to the caller, which is
 * sent the wanted value and passes it back as a prop.
 */
import type { ReactNode, Ref } from 'react';
import { type HostInstance, type PressableProps, StyleSheet, View } from 'react-native';
import { PRESS_ACTIONS, TouchArea } from '../../core';
import { spacing } from '../../theme';
import { CheckBox } from '../check-box';
import { Select, type SelectProps } from '../select';
import { Toggle } from '../toggle';
import { HAS_ACCESSIBILITY_ACTIONS, HAS_ACCESSIBILITY_HINTS } from './accessibility';
import { disabledRow, RowLabel, type SettingsRowProps } from './row-parts';
import { useViewStyles } from './view-styles';

interface ControlItemProps extends SettingsRowProps {
  checked: boolean;
  /**
   * Without it the row ignores presses and offers no accessibility actions.
   */
  onActivate?(): void;
  control: ReactNode;
  ref?: Ref<HostInstance>;
}

/** A row that presses its control wherever it is touched. Screen readers get the whole row as one element. */
function ControlSettingsListItem(props: ControlItemProps) {
  const { checked, disabled = false, onActivate } = props;
  const { toggleRowStyle } = useViewStyles();
  // The control is hidden from screen readers wherever this is used, so the row has to carry its
  // role, name, state and press. The subtitle becomes the hint. A disabled row keeps its name and
  // state but loses the actions.
  const asOneElement: PressableProps = {
    accessible: true,
    accessibilityRole: props.accessibilityRole,
    accessibilityLabel: props.accessibilityLabel ?? props.title,
    accessibilityHint: props.subtitle,
    accessibilityState: { checked, disabled },
    ...(onActivate &&
      !disabled && {
        accessibilityActions: PRESS_ACTIONS,
        onAccessibilityAction: onActivate,
        onAccessibilityTap: onActivate,
      }),
  };
  // In a browser the row gets no role or name, as these would repeat what the control already
  // announces.
  return (
    <TouchArea
      {...(HAS_ACCESSIBILITY_ACTIONS ? asOneElement : { 'aria-disabled': disabled })}
      ref={props.ref}
      onPress={disabled ? undefined : onActivate}
      style={[toggleRowStyle, disabled && disabledRow]}
      testID={props.testID}
    >
      <RowLabel {...props} />
      <View aria-hidden={HAS_ACCESSIBILITY_ACTIONS}>{props.control}</View>
    </TouchArea>
  );
}

interface ToggleableItemProps extends SettingsRowProps {
  enabled: boolean;
  /**
   * Gets the wanted value, not the present one: pressing a row that is on sends false.
   */
  onToggle?(enabled: boolean): void;
  ref?: Ref<HostInstance>;
}

/** A settings row with a switch. */
export function ToggleableSettingsListItem({ enabled, onToggle, ...row }: ToggleableItemProps) {
  // The role comes before the spread, so a caller can replace it. `checked`, `onActivate` and
  // `control` come after it and can't be replaced.
  return (
    <ControlSettingsListItem
      accessibilityRole="switch"
      {...row}
      checked={enabled}
      onActivate={onToggle && (() => onToggle(!enabled))}
      control={
        <Toggle
          checked={enabled}
          onValueChange={row.disabled ? undefined : onToggle}
          disabled={row.disabled}
          accessibilityLabel={row.accessibilityLabel ?? row.title}
          testID={row.testID && `${row.testID}-toggle`}
        />
      }
    />
  );
}

interface CheckboxItemProps extends SettingsRowProps {
  /**
   * Stays in `row`, so the spread hands it on to the shared row.
   */
  checked: boolean;
  onToggle?(checked: boolean): void;
}

/** A settings row with a checkbox. */
export function CheckboxSettingsListItem({ onToggle, ...row }: CheckboxItemProps) {
  // One function for both the row and the box, so they can't disagree: an unchecked row sends
  // true. It stays undefined without `onToggle`, which leaves the row inert.
  const toggle = onToggle && (() => onToggle(!row.checked));
  return (
    <ControlSettingsListItem
      accessibilityRole="checkbox"
      {...row}
      onActivate={toggle}
      control={
        <CheckBox
          checked={row.checked}
          onChange={row.disabled ? undefined : toggle}
          disabled={row.disabled}
          accessibilityLabel={row.accessibilityLabel ?? row.title}
          testID={row.testID && `${row.testID}-checkbox`}
        />
      }
    />
  );
}

/**
 * Leaves out the two props that the row sets itself: the title names the field, and the field is
 * always full width.
 */
type SelectItemProps<Value extends string | number> = Pick<SettingsRowProps, 'icon' | 'title' | 'subtitle'> &
  Omit<SelectProps<Value>, 'accessibilityLabel' | 'fullWidth'>;

/** A settings row with a drop-down list under its title. */
export function SelectSettingsListItem<Value extends string | number>(props: SelectItemProps<Value>) {
  // `testID` is taken out of `select` so that the row and its field get different ids: 'size' and
  // 'size-select'.
  const { icon, title, subtitle, accessibilityHint = subtitle, testID, ...select } = props;
  // Where hints exist, the field itself announces the title and subtitle, so the visible label is
  // hidden from screen readers to avoid hearing them twice. In a browser it stays readable, since
  // the subtitle can't be spoken as a hint.
  return (
    <View style={styles.column} testID={testID}>
      {/* A disabled `Select` dims itself. */}
      <View
        aria-hidden={HAS_ACCESSIBILITY_HINTS}
        aria-disabled={select.disabled}
        style={[styles.label, select.disabled && disabledRow]}
      >
        <RowLabel icon={icon} title={title} subtitle={subtitle} disabled={select.disabled} />
      </View>
      <Select
        {...select}
        fullWidth
        accessibilityLabel={title}
        accessibilityHint={accessibilityHint}
        testID={testID && `${testID}-select`}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: spacing.s0100, paddingVertical: spacing.s0150 },
  label: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0150 },
});
