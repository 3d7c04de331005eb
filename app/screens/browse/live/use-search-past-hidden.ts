import { useEffect } from 'react';
import { useKeyedState, useLatestRef } from '#app/platform';
import type { CategoryStreams } from './use-category-streams';

/**
 * Loads page after page while every loaded channel is hidden: there is no list then whose end could ask for the next.
 * After a failed page it waits for `retry` or a refresh. Call it only in a tab that has no cards.
 */
export function useSearchPastHidden({ filterKey, refreshing, fetchNextPage, hasMore }: CategoryStreams) {
  const [state, setState] = useKeyedState<'idle' | 'loading' | 'failed'>([filterKey, refreshing], 'idle');
  const latestFetch = useLatestRef(fetchNextPage);
  const isNextDue = state === 'idle' && fetchNextPage !== undefined;
  useEffect(() => {
    if (!isNextDue) return;
    setState('loading');
    latestFetch.current?.().then(
      () => setState('idle'),
      () => setState('failed'),
    );
  }, [isNextDue, setState, latestFetch]);
  return {
    isSearching: hasMore && state !== 'failed',
    hasFailed: state === 'failed',
    retry: () => setState('idle'),
  };
}
