export * from './callouts';
export * from './hits';
export * from './ongoing';
export * from './outro';
export * from './payload';
