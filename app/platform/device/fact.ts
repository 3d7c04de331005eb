import { useCallback, useEffect, useRef } from 'react';
import { useLatestRef } from '../hooks/latest-ref';
import { type ReadResult, useFactRead } from './fact-read';

/** How the first response to a query stands, as the result of `useQuery` tells it. */
export interface FirstResponse {
  loading: boolean;
  error?: unknown;
}

/** For a fact that nobody queries before its first message. */
export const NO_FIRST_RESPONSE: FirstResponse = { loading: false };

/**
 * The query that loads a fact: the result of `useQuery`, or an object like it. `refetch` must let failures through, because
 * they are repeated. Readers with the same `refetch` cause one call.
 */
export interface FactQuery<Answer extends ReadResult = ReadResult> extends FirstResponse {
  refetch(): Promise<Answer>;
  /** What the answer is about. A read for other variables is dropped. */
  variables?: unknown;
}

interface PartialQuery<Data> extends FactQuery<{ data?: Data; error?: unknown }> {
  data?: Data;
}

/** A query whose parts can fail alone (`errorPolicy: 'all'`): its answer is known once `hasFact` finds the fact in it. */
export const factOfPartialQuery = <Data>(
  { data, loading, error, variables, refetch }: PartialQuery<Data>,
  hasFact: (data: Data | undefined) => boolean,
): FactQuery => ({
  loading,
  variables,
  error: hasFact(data) ? undefined : error,
  async refetch() {
    const answer = await refetch();
    return { error: hasFact(answer.data) ? undefined : answer.error };
  },
});

interface Fact<Answer extends ReadResult> {
  /** Names the fact, such as its topic. Null while there is none. */
  name: string | null;
  query: FactQuery<Answer>;
  /** Takes the answer to a reread, once no message has overtaken it. */
  onReread?(answer: Answer): void;
}

/**
 * Reads a fact until it is known: repeats the caller's query after a failure, and after a response that a message has
 * overtaken. Call `overtake` with each message, and `reread` when the answer is out of date.
 */
export function useFact<Answer extends ReadResult>({ name, query, onReread }: Fact<Answer>) {
  const { loading, error, refetch, variables } = query;
  const read = useFactRead(refetch, onReread);
  const latest = useLatestRef({ name, loading });
  // The fact whose first response has arrived. Later ones answer rereads, which mind messages themselves.
  const answered = useRef<string | null>(null);
  const first = useRef({ wasLoading: false, isOvertaken: false });

  /** Returns whether the first response is still on its way. */
  const overtake = useCallback((): boolean => {
    read.overtake();
    const isFirst = latest.current.loading && answered.current !== latest.current.name;
    if (isFirst) first.current.isOvertaken = true;
    return isFirst;
  }, [read, latest]);
  // A request that is sent while the same one is on its way would get its response.
  const reread = useCallback((): void => {
    if (latest.current.name !== null && !overtake()) read.start();
  }, [read, latest, overtake]);

  useEffect(() => {
    const { wasLoading, isOvertaken } = first.current;
    first.current.wasLoading = loading;
    if (loading) return;
    if (wasLoading) answered.current = name;
    first.current.isOvertaken = false;
    if (isOvertaken) read.start();
  }, [loading, name, read]);
  // Also without a name: it may come from the response that is missing.
  useEffect(() => {
    if (error && !loading) read.startLater();
  }, [error, loading, read]);
  const subject = `${name} ${JSON.stringify(variables)}`;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new subject ends the read for the last one
  useEffect(() => () => void read.stop(), [read, subject]);
  return { overtake, reread };
}
