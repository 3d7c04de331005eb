export * from './adapters';
export * from './engine';
export * from './host-flag-overrides';
export * from './mock-watch-streaks';
export * from './spend-once';
export * from './storage-key';
export * from './use-storage';
