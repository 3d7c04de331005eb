export * from './accessibility-order';
export * from './active-card';
export * from './autoplay';
export * from './focus-line';
export * from './mount-gate';
export * from './scroll-buttons';
export * from './tap-pin';
