export * from './backoff';
export * from './dismissal-ledger';
export * from './json';
export * from './magic-duration';
export * from './noop';
export * from './random';
export * from './redact';
export * from './share';
