import { useCallback, useRef } from 'react';
import { useShallow } from 'zustand/react/shallow';
import { clock } from '#app/platform';
import { type FeedStoreTab, feedKey, selectSessionView, useFeedSelector, useFeedStoreApi } from '../store';

/** Delays the retry of a failed page, so that not every scroll event triggers one. */
const RETRY_MS = 3000;

/** The session that a tab shows, and its loading. The view leaves out the paging state, which the footer reads. */
export function useTabSession(tab: FeedStoreTab) {
  const store = useFeedStoreApi();
  const key = useFeedSelector(({ activeKeyByTab }) => activeKeyByTab[tab] ?? feedKey(tab));
  const view = useFeedSelector(
    useShallow((state) => {
      const { isLoadingMore: _, hasPagingError: __, ...view } = selectSessionView(state, key);
      return view;
    }),
  );
  const failedAt = useRef(Number.NEGATIVE_INFINITY);
  const fetchMore = useCallback(async () => {
    await store.getState().fetchMore(key);
    if (store.getState().sessions[key]?.paginationStatus === 'error') failedAt.current = clock().now();
  }, [store, key]);
  return {
    key,
    view,
    refetch: useCallback(() => void store.getState().refresh(key), [store, key]),
    fetchMore,
    /** Loads the next page. Safe to call for every scroll event, since a failed page is retried only after a while. */
    onNearEnd(): void {
      if (clock().now() - failedAt.current >= RETRY_MS) void fetchMore();
    },
  };
}
