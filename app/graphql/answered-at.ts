import { NetworkStatus } from '@apollo/client';
import { useCallback, useEffect, useRef } from 'react';
import { clock, useLatestRef } from '#app/platform';

interface AnsweredQuery {
  networkStatus: NetworkStatus;
  data: unknown;
}

/**
 * Returns a function that tells when a mounted query last had a response, whoever asked for it. Further pages of a list
 * don't count: they leave the first ones old. A query without data is never old: it loads, or the client repeats it quietly.
 */
export function useAnsweredAt({ networkStatus, data }: AnsweredQuery): () => number {
  const last = useRef({ networkStatus, atMs: clock().now() });
  useEffect(() => {
    const { networkStatus: before, atMs } = last.current;
    const isAnswer = networkStatus === NetworkStatus.ready && before !== NetworkStatus.fetchMore;
    last.current = { networkStatus, atMs: isAnswer ? clock().now() : atMs };
  }, [networkStatus]);
  const hasData = useLatestRef(data !== undefined);
  return useCallback(() => (hasData.current ? last.current.atMs : Number.POSITIVE_INFINITY), [hasData]);
}
