/*
 * Sends errors to two sinks, the crash reporter and analytics, and keeps a fault in either from
 * reaching the caller or the other sink. Ignorable errors are dropped first, the rest are counted
 * for crash reports, and warnings stop short of analytics. The hook binds this to the current
 * platform, while the GraphQL helper only shapes the options and hands them to the report function
 * it is given.
 */
import { useCallback } from 'react';
import {
  type AnalyticsClient,
  type ErrorReporter,
  type ErrorReportOptions,
  type ReportError,
  usePlatform,
} from '#app/platform';
import { isIgnoredError, recordCrashJsError } from '../crash';

const failedSinks = new Set<string>();

/**
 * Sends a report and catches what that throws. A sink's errors are logged only once, or they would fill the console.
 */
function guard(sink: 'Sentry' | 'Kavel', send: () => void): void {
  try {
    send();
  } catch (thrown) {
    if (failedSinks.has(sink)) return;
    failedSinks.add(sink);
    console.error(`reportErrorToSentryAndKavel: ${sink} sink threw`, thrown);
  }
}

export function reportErrorToSentryAndKavel(
  errorReporter: ErrorReporter,
  analytics: AnalyticsClient,
  error: unknown,
  options: ErrorReportOptions,
): void {
  // Comes before the counter too, so ignored errors don't raise the number of JavaScript errors.
  if (isIgnoredError(error)) return;
  const { level, tags, componentName, additionalInfo, mechanism, contexts, fingerprint, isExpected } =
    options;
  // A counter that throws must not cost the report itself.
  try {
    recordCrashJsError(level);
  } catch {}
  guard('Sentry', () =>
    errorReporter.report(error, {
      level,
      tags: componentName ? { ...tags, vx_component_name: componentName } : { ...tags },
      extra: additionalInfo,
      ...(mechanism && { mechanism }),
      ...(contexts && { contexts }),
      ...(fingerprint && { fingerprint }),
    }),
  );
  if (level === 'warning') return;
  guard('Kavel', () => analytics.trackClientError(error, { isExpected, isFatal: level === 'fatal' }));
}

export function useReportErrorToSentryAndKavel(): ReportError {
  const { errorReporter, analytics } = usePlatform();
  // Keeps its identity while both sinks stay the same, so it can be an effect dependency.
  return useCallback<ReportError>(
    (error, options) => reportErrorToSentryAndKavel(errorReporter, analytics, error, options),
    [errorReporter, analytics],
  );
}

export interface GqlFailure extends Omit<ErrorReportOptions, 'level'> {
  operation: string;
  surface?: string;
  /** What failed: "gql-graphql" when the service answered with an error. */
  type?: 'gql-network' | 'gql-graphql';
  level?: ErrorReportOptions['level'];
}

/** Reports a GraphQL operation that failed, tagged so that all of them can be found together. */
export function reportGqlFailure(report: ReportError, error: unknown, failure: GqlFailure): void {
  // The caller's own tags are spread last and can therefore override the three set here.
  const { operation, surface, type = 'gql-network', level = 'error', tags, ...options } = failure;
  report(error, {
    ...options,
    level,
    tags: {
      vx_error_type: type,
      vx_operation: operation,
      ...(surface && { vx_surface: surface }),
      ...tags,
    },
  });
}

/**
 * The set lasts as long as the module, so a sink's log line would otherwise appear in one test
 * only.
 */
export const __resetSinkFailureLogsForTests = (): void => failedSinks.clear();
