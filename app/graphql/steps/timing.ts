import type { ApolloClient } from '@apollo/client';
import type { ApolloCache } from '@apollo/client/cache';
import { ApolloLink } from '@apollo/client/link';
import { getOperationName } from '@apollo/client/utilities/internal';
import { tap } from 'rxjs';
import { type ApiQueryMetric, clock, getUniqueID } from '#app/platform';

export type ReportTiming = (metric: ApiQueryMetric) => void;

/** Under this key of its context an operation carries an `OperationTimingHook`. */
export const OPERATION_TIMING_CONTEXT_KEY = 'operationTiming';

export interface OperationTimingHook {
  /** Called when the operation's request is sent. */
  onDispatch(): void;
}

const CORRELATION_KEY = 'correlationId';

const CACHE_ANSWERABLE = new Set(['cache-first', 'cache-only', 'cache-and-network']);

/** What the two kinds of query options have in common. */
export type ProbedOptions = Pick<ApolloClient.QueryOptions, 'query' | 'variables' | 'context'> & {
  fetchPolicy?: string;
};

/** Reports cache hits, and gives each query the id that correlates its timings. */
export const createCacheHitProbe =
  (cache: ApolloCache, report: ReportTiming) =>
  <T extends ProbedOptions>(options: T): T => {
    const correlationId = getUniqueID();
    try {
      const { query, variables = {}, fetchPolicy = 'cache-first' } = options;
      if (CACHE_ANSWERABLE.has(fetchPolicy)) {
        // Use the same transformed document as the client, so that both reads share one memoized result.
        const read = { query: cache.transformDocument(query), variables };
        if (cache.diff({ ...read, optimistic: true, returnPartialData: true }).complete) {
          report({
            operationName: getOperationName(query, 'unknown'),
            executionTime: 0,
            requestTime: 0,
            startTime: clock().now(),
            cached: true,
            correlationId,
          });
        }
      }
    } catch {
      // A failed measurement must not stop the query.
    }
    return { ...options, context: { ...options.context, [CORRELATION_KEY]: correlationId } };
  };

/** Times network responses. */
export function createTimingLink(report: ReportTiming) {
  const dispatched = new WeakMap<ApolloLink.Operation, number>();

  const link = new ApolloLink((operation, forward) => {
    const correlationId: unknown = operation.getContext()[CORRELATION_KEY];
    if (typeof correlationId !== 'string') return forward(operation);
    const startTime = clock().now();
    const start = clock().monotonic();
    return forward(operation).pipe(
      tap(() => {
        const end = clock().monotonic();
        report({
          operationName: operation.operationName ?? 'unknown',
          executionTime: end - start,
          requestTime: end - (dispatched.get(operation) ?? start),
          startTime,
          cached: false,
          correlationId,
        });
      }),
    );
  });

  return {
    link,
    onDispatch(operation: ApolloLink.Operation) {
      dispatched.set(operation, clock().monotonic());
      const hook: OperationTimingHook | undefined = operation.getContext()[OPERATION_TIMING_CONTEXT_KEY];
      hook?.onDispatch();
    },
  };
}
