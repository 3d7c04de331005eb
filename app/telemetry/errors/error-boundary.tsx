import { Component, type ErrorInfo, type ReactNode } from 'react';
import {
  clock,
  createBackoff,
  type ErrorLevel,
  noop,
  type ReportError,
  usePlatformOrNull,
} from '#app/platform';
import { reportErrorToSentryAndKavel } from './report';

interface ErrorBoundaryProps {
  name?: string;
  level?: ErrorLevel;
  fallback?: ReactNode;
  /** Renders the fallback with a retry for the viewer. Without it, the boundary retries by itself. */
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

/** The pauses before a boundary's own retries. They never start over, so that a part which keeps crashing stays rare. */
const RETRY_PAUSES = { baseMs: 5000, capMs: 10 * 60_000 };

interface BoundaryProps
  extends Pick<ErrorBoundaryProps, 'fallback' | 'renderFallback' | 'resetKeys' | 'children'> {
  /** Whether a crashed subtree is rendered again after a pause. */
  recovers: boolean;
  onError(error: Error, info: ErrorInfo, retryCount: number): void;
}

interface BoundaryState {
  hasError: boolean;
  /** Retries in a row that failed again. */
  retryCount: number;
}

/** Catches errors in its subtree. What it does about them is the same for all boundaries; each reports them in its way. */
export class Boundary extends Component<BoundaryProps, BoundaryState> {
  override state: BoundaryState = { hasError: false, retryCount: 0 };
  private pauses = createBackoff(RETRY_PAUSES);
  private cancelRetry = noop;

  static getDerivedStateFromError(): Partial<BoundaryState> {
    return { hasError: true };
  }

  override componentDidCatch(error: Error, info: ErrorInfo): void {
    this.props.onError(error, info, this.state.retryCount);
    this.cancelRetry();
    if (!this.props.recovers) return;
    const timer = clock().setTimeout(this.retry, this.pauses.next());
    this.cancelRetry = () => clock().clearTimeout(timer);
  }

  override componentWillUnmount(): void {
    this.cancelRetry();
  }

  override componentDidUpdate(previous: BoundaryProps, previousState: BoundaryState): void {
    const { hasError, retryCount } = this.state;
    if (!hasError) {
      // The retry rendered successfully.
      if (previousState.hasError && retryCount > 0) this.setState({ retryCount: 0 });
    } else if (previousState.hasError && haveKeysChanged(previous.resetKeys, this.props.resetKeys)) {
      this.setState({ hasError: false, retryCount: 0 });
    }
  }

  retry = () =>
    this.setState((state) => (state.hasError ? { hasError: false, retryCount: state.retryCount + 1 } : null));

  override render(): ReactNode {
    const { children, fallback = null, renderFallback } = this.props;
    if (!this.state.hasError) return children;
    return renderFallback ? renderFallback(this.retry) : fallback;
  }
}

/**
 * Catches errors in its subtree and reports them. The viewer can retry if `renderFallback` offers it; otherwise the
 * subtree returns by itself, after a pause that grows.
 */
export function ErrorBoundary({ name, level = 'error', ...props }: ErrorBoundaryProps) {
  const platform = usePlatformOrNull();
  const report: ReportError = (error, options) => {
    if (platform) reportErrorToSentryAndKavel(platform.errorReporter, platform.analytics, error, options);
  };
  function onError(error: Error, { componentStack }: ErrorInfo, retryCount: number): void {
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
  return <Boundary {...props} recovers={!props.renderFallback} onError={onError} />;
}
