import type { ReactNode } from 'react';
import { ErrorBoundary } from '#app/telemetry';
import { RootShellCrashFallback } from '../navigator/crash-fallbacks';

/**
 * The outermost error boundary, for crashes in the providers that other boundaries need. Retrying remounts
 * the surface.
 */
export const RootShell = ({ children }: { children?: ReactNode }) => (
  <ErrorBoundary
    name="RootShell"
    level="fatal"
    renderFallback={(retry) => <RootShellCrashFallback onRetry={retry} />}
  >
    {children}
  </ErrorBoundary>
);
