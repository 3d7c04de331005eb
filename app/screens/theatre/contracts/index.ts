export type * from './controls';
export type * from './gates';
export type * from './stage';
