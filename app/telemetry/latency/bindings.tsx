import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useLayoutEffect,
  useMemo,
  useState,
} from 'react';
import { clock, useLatestRef, usePlatform } from '#app/platform';
import { registerActiveLatencyRoot } from './active-roots';
import { useApiQuerySink } from './api-query-sink';
import { ComponentLatencyTracker } from './component-tracker';
import { type LatencyRootContext, RootLatencyTracker } from './root-tracker';

const ParentContext = createContext<ComponentLatencyTracker | null>(null);

/** The nearest measured component. Its `root` is the page's. */
export const useLatencyParent = (): ComponentLatencyTracker | null => useContext(ParentContext);

/** The page's latency root, created once. Later changes of the context are ignored. */
export function useLatencyRoot(context: LatencyRootContext): RootLatencyTracker {
  const { analytics, logger } = usePlatform();
  const [root] = useState(() => new RootLatencyTracker(context, analytics, logger));
  const sink = useApiQuerySink();
  useLayoutEffect(() => root.setAnalytics(analytics), [root, analytics]);
  useEffect(() => {
    root.startVisibilityTracking();
    const unregister = registerActiveLatencyRoot(root);
    return () => {
      unregister();
      root.dispose();
    };
  }, [root]);
  // A layout effect, to run before the children's effects: queries start there, and cache hits are reported
  // at once.
  useLayoutEffect(() => sink?.register(root), [sink, root]);
  return root;
}

export function LatencyRootProvider({ root, children }: { root: RootLatencyTracker; children?: ReactNode }) {
  return <ParentContext.Provider value={root}>{children}</ParentContext.Provider>;
}

interface Scope {
  parent: ComponentLatencyTracker | null;
  isActive(): boolean;
}

const ScopeContext = createContext<Scope>({ parent: null, isActive: () => true });

/**
 * While inactive, the page doesn't wait for the measured components directly inside, such as a pager's next
 * page.
 */
export function LatencyScope({ active, children }: { active: boolean; children?: ReactNode }) {
  const parent = useLatencyParent();
  const outer = useContext(ScopeContext);
  const [scope] = useState(() => {
    let isActive = active;
    return {
      parent,
      isActive: () => isActive && (outer.parent !== parent || outer.isActive()),
      setActive(next: boolean) {
        isActive = next;
      },
    };
  });
  useLayoutEffect(() => scope.setActive(active), [scope, active]);
  return <ScopeContext.Provider value={scope}>{children}</ScopeContext.Provider>;
}

export interface LatencyTrackingOptions {
  /** True if the page doesn't wait for this component. */
  isNonCritical?: boolean;
  /** Whether the component may count as ready. If not, it has to report again in the page's next cycle. */
  ready?: boolean;
}

/** A measured component of the page around it. `Subtree` makes it the parent of those it is wrapped around. */
export function useLatencyTracking(
  name: string,
  { isNonCritical = false, ready }: LatencyTrackingOptions = {},
) {
  const parent = useLatencyParent();
  const scope = useContext(ScopeContext);
  const [tracking] = useState(() => {
    const tracker = new ComponentLatencyTracker(name, { isNonCritical });
    const Subtree = ({ children }: { children?: ReactNode }) => (
      <ParentContext.Provider value={tracker}>{children}</ParentContext.Provider>
    );
    return { tracker, Subtree, reportInteractive: () => tracker.reportInteractive() };
  });
  const { tracker, Subtree, reportInteractive } = tracking;
  useLayoutEffect(() => {
    tracker.setCycleState(() => ({
      nonCritical: isNonCritical || (scope.parent === parent && !scope.isActive()),
      ...(ready !== undefined && { ready }),
    }));
  }, [tracker, isNonCritical, ready, scope, parent]);
  useEffect(() => {
    parent?.registerDirectChild(tracker);
    tracker.setHasMounted();
    return () => tracker.unregister();
  }, [tracker, parent]);
  return useMemo(() => ({ reportInteractive, Subtree }), [reportInteractive, Subtree]);
}

export interface LatencyNodeProps {
  name: string;
  isNonCritical?: boolean;
  /** Reports the component as interactive as soon as it is mounted. */
  reportOnMount?: boolean;
  ready?: boolean;
  children?: ReactNode;
}

export function LatencyNode({
  name,
  isNonCritical,
  reportOnMount = false,
  ready = false,
  children,
}: LatencyNodeProps) {
  const isReady = reportOnMount || ready;
  const { reportInteractive, Subtree } = useLatencyTracking(name, { isNonCritical, ready: isReady });
  useEffect(() => {
    if (isReady) reportInteractive();
  }, [isReady, reportInteractive]);
  return <Subtree>{children}</Subtree>;
}

function useNearestRoot(root?: RootLatencyTracker | null): RootLatencyTracker | undefined {
  const parent = useLatencyParent();
  return root ?? parent?.root;
}

/** Abandons the page's transition while `active`, including cycles that start meanwhile. */
export function useAbandonLatencyTransition(
  active: boolean,
  options: { root?: RootLatencyTracker | null; reason?: string } = {},
): void {
  const { reason = 'latency transition abandoned' } = options;
  const root = useNearestRoot(options.root);
  const latest = useLatestRef({ active, reason });
  useEffect(() => {
    if (active) root?.abandonTransition(reason);
  }, [active, root, reason]);
  useEffect(
    () =>
      root?.onReset(() => {
        if (latest.current.active) root.abandonTransition(latest.current.reason);
      }),
    [root, latest],
  );
}

const FAILSAFE_MS = 20_000;

/** Whether the page is interactive, for work that must not compete with its load. */
export function useDeferUntilInteractive(
  options: { failsafeMs?: number; root?: RootLatencyTracker | null } = {},
): boolean {
  const { failsafeMs = FAILSAFE_MS } = options;
  const root = useNearestRoot(options.root);
  const [isInteractive, setInteractive] = useState(() => root?.isComplete() ?? false);
  useEffect(() => {
    if (isInteractive) return;
    let isCancelled = false;
    const finish = () => {
      if (!isCancelled) setInteractive(true);
    };
    const unsubscribe = root?.onComplete(finish);
    if (failsafeMs <= 0 && !root) finish();
    const timer = failsafeMs > 0 ? clock().setTimeout(finish, failsafeMs) : null;
    return () => {
      isCancelled = true;
      unsubscribe?.();
      if (timer !== null) clock().clearTimeout(timer);
    };
  }, [isInteractive, root, failsafeMs]);
  return isInteractive;
}
