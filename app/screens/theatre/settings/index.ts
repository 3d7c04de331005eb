export { PlaybackSettingsServices } from './services';
