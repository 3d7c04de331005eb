export { BlockChannelConfirmDialog } from './block-dialog';
export { Section } from './layout';
export { PagedSettingsSheet } from './paged-sheet';
export { PlaybackSettingsSheet } from './playback-settings-sheet';
export { PlaybackQualitiesSection } from './quality';
export { SleepTimerEntryRow, useSleepTimerPage } from './sleep-timer';
export { ClosedCaptionsItem } from './viewing-options';
export { CorvaleVodSettingsSections } from './vod-sections';
