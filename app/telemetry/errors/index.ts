export * from './availability-wrapper';
export { ErrorBoundary, parseCrashingComponent } from './error-boundary';
export * from './report';
