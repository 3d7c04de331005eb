export * from './collapsable';
export * from './keyboard';
export * from './large-text';
export * from './opened-once';
export * from './svg-id';
export * from './timeout-countdown';
export * from './visible-row-items';
