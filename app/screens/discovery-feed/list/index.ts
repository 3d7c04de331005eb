export * from './constants';
export * from './feed-list-view';
export * from './feed-row';
export * from './free-scroll';
export * from './paging-footer';
export * from './rows';
