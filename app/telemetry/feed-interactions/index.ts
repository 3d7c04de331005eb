export * from './batcher';
export * from './interaction';
export * from './watch';
