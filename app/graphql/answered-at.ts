import { NetworkStatus } from '@apollo/client';
import { useCallback, useEffect, useRef } from 'react';
import { clock } from '#app/platform';

/**
 * Returns a function that tells when a mounted query last had a response, whoever asked for it. Further pages of a list
 * don't count: they leave the first ones old.
 */
export function useAnsweredAt({ networkStatus }: { networkStatus: NetworkStatus }): () => number {
  const last = useRef({ networkStatus, atMs: clock().now() });
  useEffect(() => {
    const { networkStatus: before, atMs } = last.current;
    const isAnswer = networkStatus === NetworkStatus.ready && before !== NetworkStatus.fetchMore;
    last.current = { networkStatus, atMs: isAnswer ? clock().now() : atMs };
  }, [networkStatus]);
  return useCallback(() => last.current.atMs, []);
}
