export * from './availability';
export * from './item-tracking';
export * from './reporter';
export * from './use-item-tracking';
