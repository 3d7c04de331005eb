export * from './feed-video';
export * from './follow-button';
export * from './follow-events';
export * from './live-overlays';
export * from './mute-button';
export * from './use-follow';
export * from './use-on-reconnect';
export * from './viewer-count';
