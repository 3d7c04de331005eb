export { useLocalStorage } from './use-local-storage';
export { usePreference } from './use-preference';
export { type StorageState, type StorageStateOptions, useStorageState } from './use-storage-state';
