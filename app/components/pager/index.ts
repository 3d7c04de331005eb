export * from './tab-pager';
