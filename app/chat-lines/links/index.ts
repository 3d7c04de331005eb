export * from './link-confirmation';
export * from './links';
