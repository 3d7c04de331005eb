export * from './hooks';
export type * from './preloads';
export type * from './routes';
export * from './screen-preload';
export * from './surface';
