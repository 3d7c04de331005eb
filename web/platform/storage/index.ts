export { useLocalStorage } from './use-local-storage';
export { type StorageState, type StorageStateOptions, useStorageState } from './use-storage-state';
