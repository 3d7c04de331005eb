export { PlaybackSettingsSheet } from './playback-settings-sheet';
export { PlaybackQualitiesSection } from './quality';
export { CorvaleVodSettingsSections } from './vod-sections';
