import { type ComponentType, useEffect, useState } from 'react';
import { pageTracking } from '../core';

export interface LatencyOptions {
  destination?: string;
  /** Whether the page counts as interactive once it is mounted. Otherwise it calls `reportInteractive` itself. */
  autoReportInteractive?: boolean;
}

export interface LatencyProps {
  latencyTracking: {
    setLocation(location: string): void;
    /** Reports that the page is interactive. Only the first call counts. */
    reportInteractive(): void;
  };
}

let hasLaunched = false;

function createLatencyTracker(name: string, destination: string): LatencyProps['latencyTracking'] {
  // The document's first page is timed from the start of the document's load, later ones from their first render.
  const isLaunch = !hasLaunched;
  const startTime = isLaunch ? 0 : performance.now();
  let location = '';
  let hasReported = false;
  return {
    setLocation(next) {
      location = next;
    },
    reportInteractive() {
      if (hasReported) return;
      hasReported = true;
      hasLaunched = true;
      pageTracking.track('benchmark_complete_transition', {
        page_component_name: name,
        destination,
        location,
        is_app_launch: isLaunch,
        time_from_fetch: Math.round(performance.now() - startTime),
      });
    },
  };
}

/** Measures the time until a page is interactive. */
export function withLatencyTracking<Props extends LatencyProps>(
  name: string,
  { destination = name, autoReportInteractive = false }: LatencyOptions,
  Component: ComponentType<Props>,
): ComponentType<Omit<Props, keyof LatencyProps>> {
  return function WithLatencyTracking(props) {
    const [latencyTracking] = useState(() => createLatencyTracker(name, destination));
    useEffect(() => {
      if (autoReportInteractive) latencyTracking.reportInteractive();
    }, [latencyTracking]);
    return <Component {...({ ...props, latencyTracking } as Props)} />;
  };
}
