export * from './collapsable';
export * from './keyboard';
export * from './large-text';
export * from './on-screen-impression';
export * from './opened-once';
export * from './svg-id';
export * from './timeout-countdown';
export * from './visible-row-items';
