export * from './cli';
export * from './dev-stamp';
export * from './flag-overrides';
export * from './gate';
export * from './open-state';
export * from './simulators';
