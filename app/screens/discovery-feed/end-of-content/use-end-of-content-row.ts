/*
 * Decides when the list gets a closing row and builds what that row needs. The caller passes in
 * the loaded edges and the feed's state, and gets back the list data, the row's style and two
 * actions, which report the click before they act. One flag, isShown, drives both the data and the
 * index before the row, so the two can't disagree.
 */
import { useCallback, useMemo } from 'react';
import type { ViewStyle } from 'react-native';
import { hostNavigation } from '#app/host';
import { END_OF_CONTENT_ROW, type FeedListItem } from '../list/rows';
import type { FeedEdge } from '../model';

export interface EndOfContentRowModel {
  listData: readonly FeedListItem[];
  eocRowStyle?: ViewStyle;
  /** The index of the last card above the end-of-content row; -1 while the list has no such row. */
  lastContentIndexBeforeSentinel: number;
  onReload(): void;
  /** Opens the directory. Undefined when the host has none. */
  onBrowse?: () => void;
}

export function useEndOfContentRow({
  edges,
  isEndOfContent,
  isRefreshing,
  freeScrollActive,
  cardItemHeight,
  trackItemClick,
  refetch,
}: {
  edges: readonly FeedEdge[];
  isEndOfContent: boolean;
  isRefreshing: boolean;
  freeScrollActive: boolean;
  cardItemHeight: number;
  trackItemClick(clickSubsection: string, options: { subsection: string }): void;
  refetch(): void;
}): EndOfContentRowModel {
  // An empty feed gets no such row, and in free scroll the row goes away during a refresh;
  // otherwise it stays.
  const isShown = isEndOfContent && edges.length > 0 && !(freeScrollActive && isRefreshing);
  const listData = useMemo(() => (isShown ? [...edges, END_OF_CONTENT_ROW] : edges), [edges, isShown]);
  const onReload = useCallback(() => {
    trackItemClick('reload', { subsection: 'end_of_content' });
    refetch();
  }, [trackItemClick, refetch]);
  const onBrowse = useCallback(() => {
    trackItemClick('browse_your_interests', { subsection: 'end_of_content' });
    hostNavigation.openDirectory();
  }, [trackItemClick]);
  // With 5 edges the row sits at index 5 and the last card at 4. Free scroll sets no height, so
  // the row takes its own.
  return {
    listData,
    eocRowStyle: freeScrollActive ? undefined : { height: cardItemHeight },
    lastContentIndexBeforeSentinel: isShown ? edges.length - 1 : -1,
    onReload,
    onBrowse: hostNavigation.isAvailable ? onBrowse : undefined,
  };
}
