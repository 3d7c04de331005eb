export * from './open-state';
