export * from './adapters';
export * from './engine';
export * from './storage-key';
export * from './use-storage';
