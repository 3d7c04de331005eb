import { useEffect } from 'react';
import { useKeyedState, useLatestRef } from '#app/platform';
import type { CategoryStreams } from './use-category-streams';

/**
 * For a tab without cards. With every loaded channel hidden there is no list whose end could ask for the next page, so
 * this loads page after page. After a failed one it waits for `retry` or a refresh.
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
