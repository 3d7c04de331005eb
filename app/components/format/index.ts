export * from './durations';
export * from './numbers';
