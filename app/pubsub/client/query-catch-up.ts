import { useEffect } from 'react';
import { clock, useKeyedState, useLatestRef } from '#app/platform';

/** The waits before each refetch of a query that push messages have overtaken. */
export const QUERY_CATCH_UP_DELAYS_MS = [2000, 5000, 10_000, 20_000] as const;

export interface QueryCatchUp {
  channelId: string;
  /** True while push messages have delivered newer state than the query. */
  pubsubAheadOfQuery: boolean;
  /** Refetches the query. When `isLast` is true, the caller must settle for the result. */
  reread(isLast: boolean): void;
}

export function useQueryCatchUp({ channelId, pubsubAheadOfQuery, reread }: QueryCatchUp): void {
  const schedule = pubsubAheadOfQuery ? channelId : null;
  const [attempt, setAttempt] = useKeyedState(schedule, 0);
  const latest = useLatestRef(reread);
  useEffect(() => {
    const delay = QUERY_CATCH_UP_DELAYS_MS[attempt];
    if (schedule === null || delay === undefined) return;
    const timer = clock().setTimeout(() => {
      latest.current(attempt === QUERY_CATCH_UP_DELAYS_MS.length - 1);
      setAttempt(attempt + 1);
    }, delay);
    return () => clock().clearTimeout(timer);
  }, [schedule, attempt, setAttempt, latest]);
}
