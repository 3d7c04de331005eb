import { useEffect } from 'react';
import { noop, useLatestRef } from '#app/platform';
import { useFeedSelector } from './provider';

interface Query {
  error?: unknown;
  refetch(): Promise<unknown>;
}

/** Repeats a failed query each time that a tab's feed has loaded, as after an outage. */
export function useRetryWithFeed(query: Query): void {
  const loadedFeeds = useFeedSelector(
    ({ sessions }) => Object.values(sessions).filter((session) => session?.initialStatus === 'ready').length,
  );
  const latest = useLatestRef(query);
  useEffect(() => {
    if (loadedFeeds > 0 && latest.current.error) latest.current.refetch().catch(noop);
  }, [loadedFeeds, latest]);
}
