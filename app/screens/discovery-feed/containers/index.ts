export * from './feed-context';
export * from './registry';
