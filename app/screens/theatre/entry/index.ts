export * from './avatar-prefetch';
export * from './eligibility';
export * from './entry-format';
export * from './feed-attribution';
export * from './preloaded-theatre';
export * from './theatre-surface';
