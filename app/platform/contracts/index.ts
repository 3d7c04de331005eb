export type * from './analytics';
export type * from './errors';
export type * from './flags';
export type * from './latency';
export type * from './logger';
export type * from './services';
export type * from './visibility';
