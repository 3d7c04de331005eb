import { Component, type ErrorInfo, type ReactNode } from 'react';
import { type ErrorLevel, type ReportError, usePlatformOrNull } from '#app/platform';
import { reportErrorToSentryAndKavel } from './report';

export interface ErrorBoundaryProps {
  name?: string;
  level?: ErrorLevel;
  fallback?: ReactNode;
  /** Renders the fallback with a retry. Preferred over `fallback`. */
  renderFallback?(retry: () => void): ReactNode;
  /** Values whose change retries while the fallback is shown. */
  resetKeys?: readonly unknown[];
  children?: ReactNode;
}

const LAYER = 'react';

/** The innermost component that a component stack names. */
export function parseCrashingComponent(componentStack: string | null | undefined): string | undefined {
  for (const line of componentStack?.split('\n') ?? []) {
    const name = /^\s*(?:at|in)\s+([A-Za-z$_][\w$.]*)/.exec(line)?.[1];
    if (name && name.length > 1 && name !== 'Unknown') return name;
  }
  return undefined;
}

function haveKeysChanged(previous?: readonly unknown[], next?: readonly unknown[]): boolean {
  if (!previous || !next || previous === next) return false;
  return previous.length !== next.length || previous.some((key, index) => !Object.is(key, next[index]));
}

interface BoundaryState {
  hasError: boolean;
  /** Retries in a row that failed again. */
  retryCount: number;
}

class Boundary extends Component<ErrorBoundaryProps & { report: ReportError }, BoundaryState> {
  override state: BoundaryState = { hasError: false, retryCount: 0 };

  static getDerivedStateFromError(): Partial<BoundaryState> {
    return { hasError: true };
  }

  override componentDidCatch(error: Error, { componentStack }: ErrorInfo): void {
    const { name, level = 'error', report } = this.props;
    const { retryCount } = this.state;
    const crashing = parseCrashingComponent(componentStack);
    report(error, {
      level,
      tags: {
        vx_error_type: `${LAYER}-error-boundary`,
        ...(crashing && { vx_crashing_component: crashing }),
        ...(retryCount > 0 && { vx_retry_count: String(retryCount) }),
      },
      componentName: name,
      mechanism: { type: LAYER, handled: level !== 'fatal' },
      ...(componentStack && { contexts: { [LAYER]: { componentStack } } }),
      ...(name && { fingerprint: ['{{ default }}', name] }),
    });
  }

  override componentDidUpdate(previous: ErrorBoundaryProps, previousState: BoundaryState): void {
    const { hasError, retryCount } = this.state;
    if (!hasError) {
      // The retry rendered successfully.
      if (previousState.hasError && retryCount > 0) this.setState({ retryCount: 0 });
    } else if (previousState.hasError && haveKeysChanged(previous.resetKeys, this.props.resetKeys)) {
      this.setState({ hasError: false, retryCount: 0 });
    }
  }

  retry = () => this.setState(({ retryCount }) => ({ hasError: false, retryCount: retryCount + 1 }));

  override render(): ReactNode {
    const { children, fallback = null, renderFallback } = this.props;
    if (!this.state.hasError) return children;
    return renderFallback ? renderFallback(this.retry) : fallback;
  }
}

/** Catches errors in its subtree, reports them and lets the viewer retry. */
export function ErrorBoundary(props: ErrorBoundaryProps) {
  const platform = usePlatformOrNull();
  const report: ReportError = (error, options) => {
    if (platform) reportErrorToSentryAndKavel(platform.errorReporter, platform.analytics, error, options);
  };
  return <Boundary {...props} report={report} />;
}
