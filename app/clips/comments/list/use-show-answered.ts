/*
 * Returns two handlers for the list to spread onto its component. A layout change brings the
 * answered row into view while the store has a reply target, and a drag clears the shared
 * `answered` ref, which ends that.
 */
import type { LegendListRef } from '@legendapp/list/react-native';
import type { RefObject } from 'react';
import { useClipCommentsStoreApi } from '../store';
import type { ClipCommentsListItem } from './items';

/** Keeps the comment that the viewer answers in view as the keyboard opens, until they scroll. */
export function useShowAnswered(
  list: RefObject<LegendListRef | null>,
  items: readonly ClipCommentsListItem[],
  answered: RefObject<string | null>,
) {
  const store = useClipCommentsStoreApi();
  return {
    onLayout(): void {
      if (!store.getState().replyTarget) return;
      // A comment's toggle has the same `commentID`, but comes after it, so the comment is found
      // first. After a drag nothing matches null, and the index is -1.
      const index = items.findIndex(
        (item) => item.kind !== 'load-more' && item.commentID === answered.current,
      );
      if (index >= 0) void list.current?.scrollIndexIntoView({ index, animated: false });
    },
    onScrollBeginDrag(): void {
      answered.current = null;
    },
  };
}
