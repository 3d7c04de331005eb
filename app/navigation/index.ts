export * from './hooks';
export type * from './routes';
export * from './surface';
