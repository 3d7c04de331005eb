import { useEffect } from 'react';
import { useFactRead, useRepeat } from '#app/platform';
import { useFeedSelector, useFeedStoreApi } from '../store';

/**
 * Repeats the failed requests of the feed that the viewer sees: its first page until it has loaded, with "Try again" on
 * screen meanwhile, and a later page. Scrolling repeats that, too.
 */
export function useFailedPageRepeats(sessionKey: string, hasFirstPageFailed: boolean): void {
  const store = useFeedStoreApi();
  const firstPage = useFactRead(async () => {
    await store.getState().repeatFailedInitial(sessionKey);
    return { error: store.getState().sessions[sessionKey]?.initialStatus === 'error' };
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another feed gets a read of its own
  useEffect(() => {
    if (!hasFirstPageFailed) return;
    firstPage.startLater();
    return () => void firstPage.stop();
  }, [firstPage, sessionKey, hasFirstPageFailed]);
  const hasLaterPageFailed = useFeedSelector(
    ({ sessions }) => sessions[sessionKey]?.paginationStatus === 'error',
  );
  useRepeat(hasLaterPageFailed, () => void store.getState().fetchMore(sessionKey));
}
