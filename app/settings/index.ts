export * from './keys';
export * from './migrations';
export * from './native-setting-store';
export * from './native-settings';
export * from './native-settings-migration';
export * from './playback-preferences';
export * from './store-review';
