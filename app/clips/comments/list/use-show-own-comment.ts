import type { LegendListRef } from '@legendapp/list/react-native';
import { type RefObject, useEffect, useRef } from 'react';
import { useClipCommentsSelector, useClipCommentsStoreApi } from '../store';
import type { ClipCommentsListItem } from './items';

/** Scrolls to each comment or reply that the viewer sends. The reply's thread may be closed, so it is opened. */
export function useShowOwnComment(
  list: RefObject<LegendListRef | null>,
  items: readonly ClipCommentsListItem[],
  openThread: (commentID: string) => void,
): void {
  const store = useClipCommentsStoreApi();
  const pending = useClipCommentsSelector((state) => state.pendingCommentIDs);
  const seen = useRef(pending);
  useEffect(() => {
    const sentID = [...pending].find((id) => !seen.current.has(id));
    if (!sentID) return;
    const index = items.findIndex((item) => item.kind !== 'load-more' && item.commentID === sentID);
    const threadID = store.getState().commentsById.get(sentID)?.parentCommentID;
    if (index < 0 && threadID) {
      // The effect runs again with the thread's rows.
      openThread(threadID);
      return;
    }
    seen.current = pending;
    if (index === 0) void list.current?.scrollToOffset({ offset: 0, animated: false });
    else if (index > 0) void list.current?.scrollToIndex({ index, viewPosition: 0.5, animated: false });
  }, [list, items, pending, openThread, store]);
}
