export * from './cli';
export * from './flag-overrides';
