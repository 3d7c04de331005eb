export * from './check-box';
export * from './form-tag';
export * from './paging';
export * from './radio';
export { Range, type RangeProps } from './range';
export * from './segmented-button';
export * from './select';
export * from './tabs';
export * from './toggle';
