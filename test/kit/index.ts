export * from './host';
export * from './platform';
export * from './render';
