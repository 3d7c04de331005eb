export * from '../store/caption-style';
export * from './preferences';
export * from './resolve-style';
