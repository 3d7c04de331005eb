export * from './crash-labels';
export * from './ignored';
export * from './navigation';
export * from './report-client';
export * from './sampling';
export * from './sentry';
export * from './trail';
export * from './ui-state';
