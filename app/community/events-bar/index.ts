// The store only, as its provider renders before the first picture. The host is `session`.
export * from './store';
