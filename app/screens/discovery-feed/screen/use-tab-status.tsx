/*
 * Decides whether a tab shows its list or a status view in its place, such as for loading or a
 * failure. The session's view supplies the flags, `hasFeedStatus` makes the choice, and
 * `FeedStatus` gets the callbacks for reloading and browsing.
 */
import type { ReactElement } from 'react';
import { useFeedServices } from '../context';
import { FeedStatus, hasFeedStatus } from '../end-of-content';
import type { FeedSessionView } from '../store';

/** The status view that replaces a tab's list, or null. */
export function useTabStatus({
  view,
  isClipsTab,
  height,
  refetch,
  onReload,
  onBrowse,
}: {
  view: FeedSessionView;
  isClipsTab: boolean;
  /** The page's height. */
  height: number;
  refetch(): void;
  /** Called when the viewer reloads a feed that has ended. */
  onReload?(): void;
  onBrowse?(): void;
}): ReactElement | null {
  const { tracking } = useFeedServices();
  const { loading, hasError, isRefreshing, isEndOfContent } = view;
  // Counts the rows left after filtering, so a feed whose loaded items are all filtered out is
  // empty too.
  const isEmpty = view.filteredEdges.length === 0;
  if (!hasFeedStatus(loading, hasError, isEmpty, isRefreshing)) return null;
  return (
    <FeedStatus
      loading={loading}
      hasError={hasError}
      isEmpty={isEmpty}
      isRefreshing={isRefreshing}
      isEndOfContent={isEndOfContent}
      isClipsTab={isClipsTab}
      cardItemHeight={height}
      listHeight={height}
      freeScrollActive={!isClipsTab}
      onErrorReload={() => {
        // Only the reload after an error is tracked here; the end-of-content callbacks go through
        // as they came.
        tracking.trackItemClick('reload', { subsection: 'unable_to_load' });
        refetch();
      }}
      onEndOfContentReload={onReload}
      onEndOfContentBrowse={onBrowse}
    />
  );
}
