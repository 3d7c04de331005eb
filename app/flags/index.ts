export * from './assignment';
export * from './config';
export * from './config-cache';
export * from './entity-types';
export * from './exposures';
export * from './fixed-flags';
export * from './flags';
export * from './start-up';
