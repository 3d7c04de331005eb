import type { ReactNode } from 'react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  ChatSettingsSectionHeader,
  CoreText,
  type IconComponent,
  SETTINGS_ICON_SIZE,
  SETTINGS_SECTION_ROW_INSET,
  SelectableSettingsListItem,
  SettingsDisclosure,
  SettingsListItem,
  SettingsSectionCard,
  spacing,
  ToggleableSettingsListItem,
  useIsLargeText,
} from '#app/components';
import { useTrack } from '#app/platform';
import { type StorageKey, useStorage } from '#app/storage';
import { useChannel } from '#app/theatre-session';
import { trackToggle } from './tracking';

const iconOf = (Icon: IconComponent | undefined, testID: string | undefined, suffix = 'icon') =>
  Icon && <Icon size={SETTINGS_ICON_SIZE} fillColor="textBase" testID={testID && `${testID}-${suffix}`} />;

/** A heading and the card of its rows. */
export const SettingsSection = ({ heading, children }: { heading: string; children: ReactNode }) => (
  <View>
    <ChatSettingsSectionHeader transform="uppercase">{heading}</ChatSettingsSectionHeader>
    <SettingsSectionCard>{children}</SettingsSectionCard>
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

export interface ToggleRowProps {
  label: string;
  hint?: string;
  checked: boolean;
  onValueChange(checked: boolean): void;
  disabled?: boolean;
  icon?: IconComponent;
  testID?: string;
}

/** A setting that is on or off. */
export const ToggleRow = ({ label, hint, icon, checked, onValueChange, ...row }: ToggleRowProps) => (
  <ToggleableSettingsListItem
    {...row}
    icon={iconOf(icon, row.testID)}
    title={label}
    subtitle={hint}
    enabled={checked}
    onToggle={onValueChange}
  />
);

interface StoredToggleRowProps extends Omit<ToggleRowProps, 'checked' | 'onValueChange'> {
  setting: StorageKey<boolean>;
  /** What analytics calls the setting. */
  analyticsName: string;
}

/** A `ToggleRow` that stores its setting, and reports each change to analytics. */
export function StoredToggleRow({ setting, analyticsName, ...row }: StoredToggleRowProps) {
  const { value, setValue } = useStorage(setting);
  const track = useTrack();
  const channelId = useChannel().id;
  return (
    <ToggleRow
      {...row}
      checked={value}
      onValueChange={(isOn) => {
        trackToggle(track, analyticsName, isOn, channelId);
        setValue(isOn);
      }}
    />
  );
}

export interface LinkRowProps {
  label: string;
  accessibilityLabel?: string;
  value?: string;
  /** An element to show in place of `value`. */
  valueNode?: ReactNode;
  icon?: IconComponent;
  /** An icon to show in place of the chevron. */
  trailingIcon?: IconComponent;
  onPress(): void;
  testID?: string;
}

/** A row that opens a page or another screen. */
export function LinkRow({ label, value, valueNode, icon, trailingIcon, ...row }: LinkRowProps) {
  // Beside a large value, the label would break within its words.
  const isValueBelow = useIsLargeText() && valueNode === undefined;
  return (
    <SettingsListItem
      {...row}
      icon={iconOf(icon, row.testID)}
      title={label}
      subtitle={isValueBelow ? value : undefined}
      accessibilityRole="button"
      accessibilityValue={value ? { text: value } : undefined}
      // By default the hint is the subtitle. Here that only repeats the value.
      accessibilityHint=""
      trailingElement={
        <SettingsDisclosure icon={iconOf(trailingIcon, row.testID, 'trailing-icon')}>
          {valueNode ?? (isValueBelow ? undefined : value)}
        </SettingsDisclosure>
      }
    />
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
export function FilterCategoryRow({ category: { message, hintMessage }, ...row }: FilterCategoryRowProps) {
  const { formatMessage } = useIntl();
  return (
    <ToggleRow {...row} label={formatMessage(message)} hint={hintMessage && formatMessage(hintMessage)} />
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
      <SettingsSectionCard>
        {props.options.map(({ value, label, hint }) => (
          <SelectableSettingsListItem
            key={value}
            title={label}
            subtitle={hint}
            selected={props.selected === value}
            onPress={() => props.onSelect(value)}
            testID={`${testID}-${value}`}
          />
        ))}
      </SettingsSectionCard>
    </View>
  );
}

const styles = StyleSheet.create({
  description: { paddingHorizontal: SETTINGS_SECTION_ROW_INSET, paddingBottom: spacing.s0100 },
});
