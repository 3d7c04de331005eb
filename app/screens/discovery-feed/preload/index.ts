export * from './ads-metadata';
export * from './stream-preload';
export * from './theatre-warm';
