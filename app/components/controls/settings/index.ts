export { menuChoiceProps } from './accessibility';
export {
  CheckboxSettingsListItem,
  SelectSettingsListItem,
  ToggleableSettingsListItem,
} from './control-items';
export { SelectableSettingsListItem, SettingsDisclosure, SettingsListItem } from './list-item';
export { SETTINGS_ICON_SIZE } from './row-parts';
export {
  ChatSettingsSectionHeader,
  SETTINGS_SECTION_LINE_TEST_ID,
  SETTINGS_SECTION_ROW_INSET,
  SectionHeader,
  SettingsSectionCard,
} from './section';
export { useViewStyles } from './view-styles';
