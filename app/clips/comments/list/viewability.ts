import { useMemo } from 'react';
import { useLatestRef } from '#app/platform';
import { resolveClipCommentVisibility } from '../model';
import { useClipCommentsStoreApi } from '../store';
import type { ClipCommentsTracking } from '../tracking';
import { LOAD_MORE_ROW_KEY_PREFIX, REPLIES_TOGGLE_ROW_KEY_PREFIX, REPLY_ROW_KEY_PREFIX } from './items';

interface ViewabilityOptions {
  tracking: ClipCommentsTracking;
  onLoadMore(): void;
}

/** The comment or reply that a row shows; null for the other kinds of row. */
function commentIDOf(rowKey: string): string | null {
  if (rowKey.startsWith(LOAD_MORE_ROW_KEY_PREFIX) || rowKey.startsWith(REPLIES_TOGGLE_ROW_KEY_PREFIX))
    return null;
  return rowKey.startsWith(REPLY_ROW_KEY_PREFIX) ? rowKey.slice(REPLY_ROW_KEY_PREFIX.length) : rowKey;
}

/** The list's viewability callback: reports each comment once, and pages when the last row shows. */
export function useClipCommentsViewability(options: ViewabilityOptions) {
  const store = useClipCommentsStoreApi();
  const latest = useLatestRef(options);
  return useMemo(() => {
    const reported = new Set<string>();
    function report(commentID: string): void {
      const { commentsById, revealedCommentIDs, pendingCommentIDs } = store.getState();
      // A pending comment is reported once it has its real id.
      if (reported.has(commentID) || pendingCommentIDs.has(commentID)) return;
      reported.add(commentID);
      const comment = commentsById.get(commentID);
      const isRevealed = revealedCommentIDs.has(commentID);
      latest.current.tracking.commentImpression({
        commentID,
        sequence: reported.size,
        isHidden:
          !!comment && resolveClipCommentVisibility({ ...comment, isRevealed }) === 'hidden-by-community',
        isHighlighted: false,
      });
    }
    return ({ viewableItems }: { viewableItems: readonly { key: string }[] }): void => {
      for (const { key } of viewableItems) {
        const commentID = commentIDOf(key);
        if (commentID !== null) report(commentID);
      }
      const wantsMore = viewableItems.some(({ key }) => key.startsWith(LOAD_MORE_ROW_KEY_PREFIX));
      if (wantsMore && store.getState().error !== 'loadMore') latest.current.onLoadMore();
    };
  }, [store, latest]);
}
