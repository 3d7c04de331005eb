import { useEffect } from 'react';
import { FeedListFooter } from '../list';
import { useFeedSelector } from '../store';

/** A list's footer. It selects the paging state itself, so that the list doesn't re-render for it. */
export function NextPageFooter({
  sessionKey,
  freeScroll,
  onRetry,
  onLoaded,
}: {
  sessionKey: string;
  freeScroll: boolean;
  onRetry(): void;
  /** Called after each page, which may have brought no row to see. */
  onLoaded?(): void;
}) {
  const status = useFeedSelector(({ sessions }) => sessions[sessionKey]?.paginationStatus);
  const hasFailed = status === 'error';
  useEffect(() => {
    if (status === 'idle') onLoaded?.();
  }, [status, onLoaded]);
  return (
    <FeedListFooter
      freeScroll={freeScroll}
      isLoading={status === 'loading'}
      hasFailed={hasFailed}
      onRetry={onRetry}
    />
  );
}
