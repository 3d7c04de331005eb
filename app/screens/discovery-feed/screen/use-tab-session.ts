import { useCallback, useRef } from 'react';
import { useShallow } from 'zustand/react/shallow';
import { clock, isWithin, whenIdle } from '#app/platform';
import { type FeedStoreTab, feedKey, selectSessionView, useFeedSelector, useFeedStoreApi } from '../store';

/** Delays the retry of a failed page, so that not every scroll event triggers one. */
const RETRY_MS = 3000;
/** A busy phone asks for the next page after this time. */
const NEXT_PAGE_LIMIT_MS = 100;

/** The session that a tab shows, and its loading. */
export function useTabSession(tab: FeedStoreTab) {
  const store = useFeedStoreApi();
  const key = useFeedSelector(({ activeKeyByTab }) => activeKeyByTab[tab] ?? feedKey(tab));
  const view = useFeedSelector(useShallow((state) => selectSessionView(state, key)));
  const failedAt = useRef(Number.NEGATIVE_INFINITY);
  const isDue = useRef(false);
  const fetchMore = useCallback(async () => {
    await store.getState().fetchMore(key);
    if (store.getState().sessions[key]?.paginationStatus === 'error') failedAt.current = clock().now();
  }, [store, key]);
  return {
    key,
    view,
    refetch: useCallback(() => void store.getState().refresh(key), [store, key]),
    fetchMore,
    /**
     * Loads the next page once the phone is idle: the last page may have yet to render. Safe to call for every scroll event,
     * since a failed page is retried only after a while.
     */
    onNearEnd(): void {
      const hasFailed = store.getState().sessions[key]?.paginationStatus === 'error';
      if (isDue.current || (hasFailed && isWithin(RETRY_MS, failedAt.current))) return;
      isDue.current = true;
      whenIdle(() => {
        isDue.current = false;
        void fetchMore();
      }, NEXT_PAGE_LIMIT_MS);
    },
  };
}
