export * from './error-boundary';
export * from './report';
