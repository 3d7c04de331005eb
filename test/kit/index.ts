export * from './graphql';
export * from './host';
export * from './platform';
export * from './push';
export * from './render';
export * from './restart';
export * from './web-view';
export * from './world';
