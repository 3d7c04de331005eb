import { useEffect } from 'react';
import { FeedListFooter } from '../list';
import { useFeedSelector } from '../store';

interface NextPageFooterProps {
  sessionKey: string;
  freeScroll: boolean;
  onRetry(): void;
}

/** A list's footer. It selects the paging state itself, so that the list doesn't re-render for it. */
export function NextPageFooter({ sessionKey, freeScroll, onRetry }: NextPageFooterProps) {
  const status = useFeedSelector(({ sessions }) => sessions[sessionKey]?.paginationStatus);
  return (
    <FeedListFooter
      freeScroll={freeScroll}
      isLoading={status === 'loading'}
      hasFailed={status === 'error'}
      onRetry={onRetry}
    />
  );
}

/**
 * Calls back after each page. One that brought no row to see lays out nothing, so the list itself wouldn't ask for the
 * next. Not part of the list, which a status view replaces while it is empty.
 */
export function AfterEachPage({ sessionKey, onPage }: { sessionKey: string; onPage(): void }) {
  // Each page makes a new array.
  const loaded = useFeedSelector(({ sessions }) => {
    const session = sessions[sessionKey];
    return session?.initialStatus === 'ready' && session.paginationStatus === 'idle' ? session.edges : null;
  });
  useEffect(() => {
    if (loaded) onPage();
  }, [loaded, onPage]);
  return null;
}
