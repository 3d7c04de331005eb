export * from './clock-time';
export * from './durations';
export * from './lists';
export * from './messages';
export * from './numbers';
export * from './relative-date';
export * from './spoken';
