import type { ReactNode } from 'react';
import { ErrorBoundary } from '#app/telemetry';
import { RootShellCrashFallback } from '../navigator/crash-fallbacks';

/** The last net, for a crash of what the other nets stand on. Trying again starts the surface afresh. */
export const RootShell = ({ children }: { children?: ReactNode }) => (
  <ErrorBoundary
    name="RootShell"
    level="fatal"
    renderFallback={(retry) => <RootShellCrashFallback onRetry={retry} />}
  >
    {children}
  </ErrorBoundary>
);
