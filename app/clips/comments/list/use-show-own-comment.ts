import type { LegendListRef } from '@legendapp/list/react-native';
import { type RefObject, useEffect, useRef } from 'react';
import { useClipCommentsSelector } from '../store';
import type { ClipCommentsListItem } from './items';

/** Scrolls to each comment or reply that the viewer sends. */
export function useShowOwnComment(
  list: RefObject<LegendListRef | null>,
  items: readonly ClipCommentsListItem[],
): void {
  const pending = useClipCommentsSelector((state) => state.pendingCommentIDs);
  const seen = useRef(pending);
  useEffect(() => {
    const sentID = [...pending].find((id) => !seen.current.has(id));
    seen.current = pending;
    if (!sentID) return;
    const index = items.findIndex((item) => item.kind !== 'load-more' && item.commentID === sentID);
    if (index === 0) void list.current?.scrollToOffset({ offset: 0, animated: false });
    else if (index > 0) void list.current?.scrollToIndex({ index, viewPosition: 0.5, animated: false });
  }, [list, items, pending]);
}
