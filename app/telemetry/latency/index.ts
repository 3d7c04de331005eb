export * from './active-roots';
export * from './api-query-sink';
export * from './benchmark-session';
export * from './bindings';
export * from './component-tracker';
export * from './page-latency';
export * from './page-tracking';
export * from './root-tracker';
