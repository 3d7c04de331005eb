export * from './feed-context';
