import { useCallback, useMemo } from 'react';
import {
  nextPageCursor,
  readPastEmptyPages,
  uniqueNodes,
  useLoadWhileEmpty,
  useSingleFlightLoadMore,
} from '#app/screens/shared/media-cards';
import type { VideoCardNode } from '#app/screens/shared/media-cards/videos';
import { useIsBlocked } from '../category';

type VideoConnection =
  | {
      edges?: readonly ({ cursor?: string | null; node?: VideoCardNode | null } | null)[] | null;
      pageInfo?: { hasNextPage?: boolean | null } | null;
    }
  | null
  | undefined;

interface VideoPagesOptions {
  /** The pages that have loaded. */
  connection: VideoConnection;
  loading: boolean;
  fetchPage(cursor: string): Promise<VideoConnection>;
  /** Called when a later page has failed. */
  onError(): void;
  showsBlocked?: boolean;
}

/** A list's videos without those of blocked channels, and the function that loads more of them. */
export function useVideoPages(options: VideoPagesOptions) {
  const { connection, loading, fetchPage, onError, showsBlocked = false } = options;
  const edges = connection?.edges;
  const isBlocked = useIsBlocked();
  const isWanted = useCallback(
    ({ owner }: VideoCardNode) => showsBlocked || !isBlocked(owner),
    [showsBlocked, isBlocked],
  );
  const videos = useMemo(() => uniqueNodes(edges).filter(isWanted), [edges, isWanted]);
  const cursor = nextPageCursor(connection);
  const loadNext = cursor
    ? () => readPastEmptyPages(cursor, fetchPage, (page) => uniqueNodes(page.edges).some(isWanted))
    : null;
  const loadMore = useSingleFlightLoadMore(loading ? undefined : loadNext, onError);
  const isEmptySoFar = cursor !== undefined && videos.length === 0;
  useLoadWhileEmpty(isEmptySoFar, loadMore);
  return { videos, loadMore, initialLoading: loading && (!connection || isEmptySoFar) };
}
