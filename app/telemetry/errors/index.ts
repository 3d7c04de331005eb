export * from './availability-wrapper';
export * from './error-boundary';
export * from './report';
