import { useEffect, useState } from 'react';
import { pageTracking } from '../core';

/** An event of a component's lifecycle whose delay is measured. */
export interface CustomLatencyEvent {
  key: string;
  group: string;
  label: string;
  /** The delay that still counts as fast, in milliseconds. */
  benchmark: number;
  /** The delay counts from the event's first registration, or else from the component's first render. */
  start?: 'registration';
}

/** Reports a component's delays. Each report is sent once; repeats are dropped. */
export interface ComponentLatency {
  reportInteractive(): void;
  registerCustomEvent(event: CustomLatencyEvent): void;
  reportCustomEvent(event: CustomLatencyEvent): void;
}

function createComponentLatency(component: string): ComponentLatency {
  const firstRender = performance.now();
  const registeredAt = new Map<string, number>();
  const reportedKeys = new Set<string>();
  let isInteractive = false;
  const since = (start: number) => Math.round(performance.now() - start);

  return {
    reportInteractive() {
      if (isInteractive) return;
      isInteractive = true;
      pageTracking.track('benchmark_component_interactive', { component, duration: since(firstRender) });
    },
    registerCustomEvent({ key }) {
      if (!registeredAt.has(key)) registeredAt.set(key, performance.now());
    },
    reportCustomEvent({ key, group, label, benchmark, start }) {
      if (reportedKeys.has(key)) return;
      reportedKeys.add(key);
      const duration = since((start && registeredAt.get(key)) ?? firstRender);
      pageTracking.track('benchmark_custom_event', { component, key, group, label, benchmark, duration });
    },
  };
}

/** Measures the time until a component is interactive. A whole page is measured by `withPageTracking`. */
export function useComponentLatency(name: string, { autoReportInteractive = false } = {}): ComponentLatency {
  const [latency] = useState(() => createComponentLatency(name));
  useEffect(() => {
    if (autoReportInteractive) latency.reportInteractive();
  }, [latency, autoReportInteractive]);
  return latency;
}
