/*
 * Keeps one root tracker per page name, from startPageLoad until reportInteractive completes and
 * drops it. Starting a name again replaces its running load, and a report or mark for a name
 * without a load does nothing. A mark spans from the load's start until now.
 */
import type { AnalyticsClient, Logger, PageLatency } from '#app/platform';
import { RootLatencyTracker } from './root-tracker';

/** Measures page loads by name, for pages that have no tree of measured components. */
export function createPageLatency(analytics: Pick<AnalyticsClient, 'track'>, logger: Logger): PageLatency {
  const loads = new Map<string, RootLatencyTracker>();
  return {
    startPageLoad(name) {
      const page = { pageComponentName: name, destination: name, location: name };
      loads.set(name, new RootLatencyTracker(page, analytics, logger));
    },
    reportInteractive(name) {
      loads.get(name)?.reportInteractive();
      loads.delete(name);
    },
    mark(name, label) {
      const load = loads.get(name);
      load?.reportCustomEvent({
        key: label,
        group: 'Customer Wait Time',
        label,
        startTimestamp: load.startTimestamp,
      });
    },
  };
}
