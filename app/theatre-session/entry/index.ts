export * from './avatar-prefetch';
export * from './eligibility';
export * from './entry-format';
export * from './feed-attribution';
export type { PreloadedGate } from './preloaded-gate';
export * from './preloaded-theatre';
export * from './theatre-surface';
