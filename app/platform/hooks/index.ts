export * from './async-once';
export * from './controller-state';
export * from './keyed-state';
export * from './latest-ref';
