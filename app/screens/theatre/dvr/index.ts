export * from './gap';
export * from './hold';
export * from './seek-target';
