export * from './client';
export { ChatRefusedError } from './commands';
export * from './configuration';
export type * from './events';
