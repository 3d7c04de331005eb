export { BlockChannelConfirmDialog } from './block-dialog';
export { Section } from './layout';
export { PLAYBACK_SETTINGS_TITLE, PlaybackSettingsSheet } from './playback-settings-sheet';
export { PlaybackQualitiesSection } from './quality';
export { ClosedCaptionsItem } from './viewing-options';
export { CorvaleVodSettingsSections } from './vod-sections';
