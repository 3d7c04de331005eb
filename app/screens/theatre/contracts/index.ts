export type * from './controls';
export type * from './gates';
export type * from './modes';
export type * from './stage';
