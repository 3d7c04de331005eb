import { createContext, useContext, useEffect, useRef } from 'react';
import { type ApiQueryMetric, getUniqueID } from '#app/platform';

export interface ApiQueryTarget {
  reportApiQuery(metric: ApiQueryMetric): void;
}

export interface ApiQuerySink extends ApiQueryTarget {
  /** The latest target gets all timings. Returns an unregister function. */
  register(target: ApiQueryTarget): () => void;
}

/** Brings the timings of GraphQL operations to the page that is being measured. */
export function createApiQuerySink(): ApiQuerySink {
  let current: { target: ApiQueryTarget } | null = null;
  return {
    register(target) {
      const own = { target };
      current = own;
      return () => {
        if (current === own) current = null;
      };
    },
    reportApiQuery: (metric) => current?.target.reportApiQuery(metric),
  };
}

export const ApiQuerySinkContext = createContext<ApiQuerySink | null>(null);
export const useApiQuerySink = (): ApiQuerySink | null => useContext(ApiQuerySinkContext);

/** A query that the host ran before the script layer began. */
export interface HostPreloadTiming {
  operationName: string;
  startTime: number;
  requestTime: number;
  executionTime: number;
}

export const HOST_PRELOAD_QUERY_NAME_SUFFIX = ':Native';

export function parseHostPreloadTiming(json: string | null | undefined): HostPreloadTiming | null {
  try {
    const { operationName, startTime, requestTime, executionTime } = JSON.parse(json ?? '').__rnQueryTiming;
    if (typeof operationName !== 'string' || !operationName) return null;
    if (![startTime, requestTime, executionTime].every(Number.isFinite)) return null;
    return { operationName, startTime, requestTime, executionTime };
  } catch {
    return null;
  }
}

export function reportHostPreloadQueryFromJson(
  json: string | null | undefined,
  sink: ApiQuerySink | null | undefined,
): void {
  const timing = parseHostPreloadTiming(json);
  if (!timing || !sink) return;
  const operationName = timing.operationName + HOST_PRELOAD_QUERY_NAME_SUFFIX;
  try {
    sink.reportApiQuery({ ...timing, operationName, cached: false, correlationId: getUniqueID() });
  } catch {}
}

/** Reports the timing of a query that the host preloaded, once for each text. */
export function useReportHostPreloadQuery(
  sink: ApiQuerySink | null | undefined,
  json: string | null | undefined,
): void {
  const lastJson = useRef<string>(undefined);
  useEffect(() => {
    if (!sink || !json || json === lastJson.current) return;
    lastJson.current = json;
    reportHostPreloadQueryFromJson(json, sink);
  }, [sink, json]);
}
