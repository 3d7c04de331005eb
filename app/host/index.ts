export * from './binding';
export * from './registry';
export * from './view';
