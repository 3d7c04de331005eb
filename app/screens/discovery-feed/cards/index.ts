export * from './follow-button';
export * from './follow-events';
export * from './live-overlays';
export * from './use-follow';
export * from './viewer-count';
