export { CaptionSettingsSheet } from './caption-settings-sheet';
