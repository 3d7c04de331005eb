export * from './availability-wrapper';
export { ErrorBoundary, type ErrorBoundaryProps, parseCrashingComponent } from './error-boundary';
export * from './report';
