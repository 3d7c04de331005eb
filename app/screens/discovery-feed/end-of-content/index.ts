export * from './end-of-content-card';
export * from './feed-status';
export * from './ghosts';
export * from './use-end-of-content-row';
