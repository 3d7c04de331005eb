import { useCallback, useEffect } from 'react';
import { type FactQuery, useFact, useLatestRef } from '#app/platform';
import { useFeedSelector } from './provider';

/**
 * Repeats a failed query as soon as a tab's feed has loaded, as after an outage. The GraphQL client repeats it too, but may
 * wait for a minute. Returns the function that reads again. While the query is skipped, that does nothing. With `isAfterChange`
 * it looks twice, because the service may not know of the change yet.
 */
export function useFeedFact(isSkipped: boolean, query: FactQuery): (isAfterChange?: boolean) => void {
  const loadedFeeds = useFeedSelector(
    ({ sessions }) => Object.values(sessions).filter((session) => session?.initialStatus === 'ready').length,
  );
  const { overtake, reread } = useFact({ name: isSkipped ? null : 'feed', query });
  const latest = useLatestRef(query);
  useEffect(() => {
    if (loadedFeeds > 0 && latest.current.error) reread();
  }, [loadedFeeds, latest, reread]);
  return useCallback(
    (isAfterChange = false) => {
      if (isAfterChange) overtake();
      reread();
    },
    [overtake, reread],
  );
}
