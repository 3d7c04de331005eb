export { type SettingsPage, useChatSettingsSheet } from './context';
export { LinkRow, RadioPage, SettingsSection, ToggleRow } from './rows';
export { ChatSettingsButton } from './settings-button';
export { ChatSettingsHost, settingsSheet, useServeChatSettings } from './settings-host';
