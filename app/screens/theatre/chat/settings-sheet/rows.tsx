import type { ReactNode } from 'react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import { Platform, StyleSheet, View, type ViewProps } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  IconAngleRight,
  type IconComponent,
  Radio,
  radii,
  spacing,
  Toggle,
  useTheme,
} from '#app/components';

const ICON_SIZE = 20;
/** A browser can't activate a row, so there the toggle itself is the switch. */
const HAS_ACCESSIBILITY_ACTIONS = Platform.OS !== 'web';
const ACTIVATE = [{ name: 'activate' }];

/** A heading and its rows. */
export const SettingsSection = ({ heading, children }: { heading: string; children: ReactNode }) => (
  <View>
    <CoreText type="caption" color="alt-2" bold transform="uppercase" accessibilityRole="header">
      {heading}
    </CoreText>
    {children}
  </View>
);

/** The sentence at the top of a page. */
export const PageDescription = ({ text, testID }: { text: string; testID: string }) => (
  <View style={styles.description}>
    <CoreText type="caption" color="alt-2" testID={`${testID}-description`}>
      {text}
    </CoreText>
  </View>
);

const RowLabel = ({ label, hint }: { label: string; hint?: string }) => (
  <View style={styles.label}>
    <CoreText>{label}</CoreText>
    {hint ? (
      <CoreText type="caption" color="alt-2">
        {hint}
      </CoreText>
    ) : null}
  </View>
);

export interface ToggleRowProps {
  label: string;
  checked: boolean;
  onValueChange(checked: boolean): void;
  disabled?: boolean;
  icon?: IconComponent;
  testID?: string;
}

/** A setting that is on or off. Screen readers get the whole row as one switch. */
export function ToggleRow({ label, icon: Icon, testID, disabled = false, ...toggle }: ToggleRowProps) {
  function activate(): void {
    if (!disabled) toggle.onValueChange(!toggle.checked);
  }
  const asSwitch: ViewProps = {
    accessible: true,
    accessibilityRole: 'switch',
    accessibilityLabel: label,
    accessibilityState: { checked: toggle.checked, disabled },
    accessibilityActions: ACTIVATE,
    onAccessibilityAction: activate,
    onAccessibilityTap: activate,
  };
  return (
    <View {...(HAS_ACCESSIBILITY_ACTIONS && asSwitch)} style={styles.row} testID={testID}>
      {Icon && <Icon size={ICON_SIZE} fillColor="textBase" testID={testID && `${testID}-icon`} />}
      <RowLabel label={label} />
      <View aria-hidden={HAS_ACCESSIBILITY_ACTIONS}>
        <Toggle
          {...toggle}
          disabled={disabled}
          accessibilityLabel={label}
          testID={testID && `${testID}-toggle`}
        />
      </View>
    </View>
  );
}

export interface LinkRowProps {
  label: string;
  accessibilityLabel?: string;
  value?: string;
  /** Shown in place of `value`. */
  valueNode?: ReactNode;
  icon?: IconComponent;
  /** Shown in place of the chevron. */
  trailingIcon?: IconComponent;
  onPress(): void;
  testID?: string;
}

/** A row that opens a page or another screen. */
export function LinkRow(props: LinkRowProps) {
  const { label, value, icon: Icon, trailingIcon: TrailingIcon, testID } = props;
  const pressedStyle = { backgroundColor: useTheme().colors.backgroundElevation2 };
  const valueText = value ? (
    <CoreText type="caption" color="alt-2">
      {value}
    </CoreText>
  ) : null;
  return (
    <CoreInteractive
      accessibilityRole="button"
      accessibilityLabel={props.accessibilityLabel ?? label}
      accessibilityValue={value ? { text: value } : undefined}
      onPress={props.onPress}
      style={({ pressed }) => [styles.row, styles.link, pressed && pressedStyle]}
      testID={testID}
    >
      {Icon && <Icon size={ICON_SIZE} fillColor="textBase" testID={testID && `${testID}-icon`} />}
      <RowLabel label={label} />
      {props.valueNode ?? valueText}
      {TrailingIcon ? (
        <TrailingIcon size={ICON_SIZE} fillColor="textBase" testID={testID && `${testID}-trailing-icon`} />
      ) : (
        <IconAngleRight size={ICON_SIZE} fillColor="textAlt2" />
      )}
    </CoreInteractive>
  );
}

export interface FilterCategory {
  message: MessageDescriptor;
  hintMessage?: MessageDescriptor;
}

interface FilterCategoryRowProps extends Pick<ToggleRowProps, 'checked' | 'disabled' | 'onValueChange'> {
  category: FilterCategory;
  testID: string;
}

/** One kind of message to filter, with a hint under its name. */
export function FilterCategoryRow({ category, testID, ...toggle }: FilterCategoryRowProps) {
  const { formatMessage } = useIntl();
  const label = formatMessage(category.message);
  return (
    <View style={styles.row} testID={testID}>
      <RowLabel label={label} hint={category.hintMessage && formatMessage(category.hintMessage)} />
      <Toggle {...toggle} accessibilityLabel={label} testID={`${testID}-toggle`} />
    </View>
  );
}

export interface RadioPageProps<Value> {
  description: string;
  options: readonly { value: Value; label: string; hint?: string }[];
  selected: Value | null;
  onSelect(value: Value): void;
  testID: string;
}

/** A page on which the viewer chooses one option. */
export function RadioPage<Value extends string | number>(props: RadioPageProps<Value>) {
  const { testID } = props;
  return (
    <View accessibilityRole="radiogroup" testID={testID}>
      <PageDescription text={props.description} testID={testID} />
      {props.options.map(({ value, label, hint }) => (
        <View key={value} style={styles.option}>
          <Radio
            name={testID}
            checked={props.selected === value}
            onChange={() => props.onSelect(value)}
            label={<RowLabel label={label} hint={hint} />}
            accessibilityLabel={label}
            testID={`${testID}-${value}`}
          />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0150,
    minHeight: 48,
    paddingVertical: spacing.s0075,
  },
  // The pressed background reaches a little beyond the content.
  link: { marginHorizontal: -spacing.s0100, paddingHorizontal: spacing.s0100, borderRadius: radii.large },
  label: { flex: 1 },
  description: { paddingBottom: spacing.s0100 },
  option: { justifyContent: 'center', minHeight: 48 },
});
