export * from './images';
export * from './query';
