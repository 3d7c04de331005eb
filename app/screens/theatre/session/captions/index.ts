export * from './preferences';
export * from './resolve-style';
export * from './style';
