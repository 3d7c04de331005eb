export * from './collapsable';
export * from './keyboard';
