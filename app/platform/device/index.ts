export * from './app-launch';
export * from './app-version';
export * from './network-type';
export * from './reduce-motion';
