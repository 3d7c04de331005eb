/*
 * Lists the active latency roots and takes new snapshots of them twice a second, so that a page's
 * loading can be watched as it happens.
 */
import { useReducer } from 'react';
import { useTicks } from '#app/platform';
import { useActiveLatencyRoots } from '#app/telemetry';
import { Note, TabScroll } from '../controls';
import { RootSection } from './root-section';

const REFRESH_MS = 500;

export function LatencyDebugTab() {
  const roots = useActiveLatencyRoots();
  // Trackers change without notifying, so the tab polls them.
  const [, refresh] = useReducer((count: number) => count + 1, 0);
  // The count is never read. Dispatching it only forces a render, and without roots there is
  // nothing to poll.
  useTicks(roots.length > 0 ? REFRESH_MS : null, refresh);

  // Taken during the render, so each refresh reads the trackers again.
  const snapshots = roots.map((root) => root.getSnapshot());
  return (
    <TabScroll testID="latency-debug-tab-scroll">
      {snapshots.length === 0 && (
        <Note testID="latency-debug-tab-empty">
          No active latency roots — open a tracked page (feed or theatre).
        </Note>
      )}
      {snapshots.map((snapshot) => (
        <RootSection key={`${snapshot.pageComponentName}-${snapshot.id}`} snapshot={snapshot} />
      ))}
    </TabScroll>
  );
}
