export * from './cli';
export * from './flag-overrides';
export * from './simulators';
