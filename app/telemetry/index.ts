export * from './analytics';
export * from './crash';
export * from './device-facts';
export * from './errors';
export * from './events';
export * from './feed-interactions';
export * from './latency';
export * from './logger';
