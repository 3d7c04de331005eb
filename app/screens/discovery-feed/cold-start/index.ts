export * from './cover';
export * from './deferral';
export * from './preloaded-feed';
