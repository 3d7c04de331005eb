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

/** The list's viewability callback: reports each comment once, and pages when the last row shows. */
export function useClipCommentsViewability(options: ViewabilityOptions) {
  const store = useClipCommentsStoreApi();
  const latest = useLatestRef(options);
  return useMemo(() => {
    const reported = new Set<string>();
    return ({ viewableItems }: { viewableItems: readonly { key: string }[] }): void => {
      const { commentsById, revealedCommentIDs, pendingCommentIDs, error } = store.getState();
      let wantsMore = false;
      for (const { key } of viewableItems) {
        if (key.startsWith(LOAD_MORE_ROW_KEY_PREFIX)) wantsMore = true;
        else if (!key.startsWith(REPLIES_TOGGLE_ROW_KEY_PREFIX)) {
          const commentID = key.startsWith(REPLY_ROW_KEY_PREFIX)
            ? key.slice(REPLY_ROW_KEY_PREFIX.length)
            : key;
          // A pending comment is reported once it has its real id.
          if (reported.has(commentID) || pendingCommentIDs.has(commentID)) continue;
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
      }
      if (wantsMore && error !== 'loadMore') latest.current.onLoadMore();
    };
  }, [store, latest]);
}
