export * from './feed-navigation';
export * from './feed-tabs';
