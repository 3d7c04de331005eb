export * from './async-once';
export * from './controller-state';
export * from './deadline';
export * from './interval';
export * from './keyed-state';
export * from './latest-ref';
export * from './spend-once';
export * from './superseded';
