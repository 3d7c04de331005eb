export * from './challenge-gates';
export * from './operation-challenge';
export * from './presenter';
