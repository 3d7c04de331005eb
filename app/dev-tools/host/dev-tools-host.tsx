import { useEffect } from 'react';
import { lazyComponent } from '#app/components';
import type { RouteName } from '#app/navigation';
import { alerts, closeDevTools } from '#app/platform';
import { ErrorBoundary } from '#app/telemetry';
import { useIsTopSurface } from './top-surface';
import { useDevToolsTrigger } from './trigger';

const DevToolsPanel = lazyComponent(async () => (await import('../panel')).DevToolsPanel);

/** Closes the tools after a crash, so that the next request tries again. */
function PanelFailure(): null {
  useEffect(() => {
    closeDevTools();
    alerts().show({ title: 'The developer tools failed to open' });
  }, []);
  return null;
}

interface DevToolsHostProps {
  /** The route that an embedded surface starts on; none for the standalone app. */
  surface?: RouteName;
  onOpenPlayerDemo(): void;
}

/** Shows the developer tools while they are open. Every surface has a host; only the top one renders the panel. */
export function DevToolsHost({ surface, onOpenPlayerDemo }: DevToolsHostProps) {
  const { isOpen, close } = useDevToolsTrigger();
  const isTop = useIsTopSurface(surface);
  if (!isOpen || !isTop) return null;
  return (
    <ErrorBoundary name="DevTools" fallback={<PanelFailure />}>
      <DevToolsPanel onClose={close} onOpenPlayerDemo={onOpenPlayerDemo} />
    </ErrorBoundary>
  );
}
