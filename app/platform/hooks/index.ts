export * from './async-once';
export * from './controller-state';
export * from './deadline';
export * from './keyed-state';
export * from './latest-ref';
export * from './on-reconnect';
export * from './spend-once';
