export { PlaybackSettingsSheet } from './playback-settings-sheet';
