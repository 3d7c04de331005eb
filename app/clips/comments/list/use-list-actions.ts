/*
 * Holds which threads are open and builds the handlers behind the rows' presses. The handlers
 * track presses, change the open set and call the parent's callbacks to load, reply or open an
 * author; loaded replies are read from the store, not returned here. They take callbacks and the
 * open set from `latest`, so they keep one identity and still see current values.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { useLatestRef } from '#app/platform';
import { type ClipComment, type ClipCommentReplyTarget, toReplyTarget } from '../model';
import { missingReplyCount, threadOf, useClipCommentsStoreApi } from '../store';
import type { ClipCommentsTracking } from '../tracking';

export interface ListCallbacks {
  tracking: ClipCommentsTracking;
  onPressAuthor?(userID: string): void;
  onLoadMore(): void;
  onLoadReplies(commentID: string): void;
  onReply?(target: ClipCommentReplyTarget): void;
}

/** Which threads are open, and the stable press handlers of the rows. */
export function useListActions(callbacks: ListCallbacks) {
  const store = useClipCommentsStoreApi();
  const [expandedCommentIDs, setExpanded] = useState<ReadonlySet<string>>(new Set());
  const latest = useLatestRef({ ...callbacks, expandedCommentIDs });
  /** The comment or reply that the viewer answers. */
  const answered = useRef<string>(null);

  const actions = useMemo(() => {
    function openThread(commentID: string): void {
      // Returning the same set for a thread that is already open lets React skip the render.
      setExpanded((ids) => (ids.has(commentID) ? ids : new Set(ids).add(commentID)));
      // Runs for an open thread too, since it can still lack replies.
      if (missingReplyCount(store.getState(), commentID) > 0) latest.current.onLoadReplies(commentID);
    }

    return {
      openThread,
      toggleReplies(commentID: string): void {
        const { tracking, expandedCommentIDs, onLoadReplies } = latest.current;
        const comment = store.getState().commentsById.get(commentID);
        if (!comment) return;
        if (!expandedCommentIDs.has(commentID)) {
          tracking.uiInteraction('clip_comments_view_replies');
          tracking.commentAction({ actionType: 'view_replies', commentID, commentUserID: comment.authorID });
          openThread(commentID);
        } else if (threadOf(store.getState(), commentID).cursor !== null) {
          tracking.uiInteraction('clip_comments_view_more_replies');
          onLoadReplies(commentID);
        } else {
          tracking.uiInteraction('clip_comments_hide_replies');
          // React compares state by identity, so closing needs a new set. Nothing is removed from
          // the store.
          setExpanded((ids) => new Set([...ids].filter((id) => id !== commentID)));
        }
      },
      // The same callback serves a first load, a further page and a retry; it gets only the
      // comment's id and must work out itself which page is due.
      retryReplies: (commentID: string) => latest.current.onLoadReplies(commentID),
      reply(comment: ClipComment): void {
        const target = toReplyTarget(comment);
        // Keeps the pressed row's own id, while the thread to open is the top-level one: for a
        // reply r7 under c3, `answered` is r7 and c3 is opened.
        answered.current = comment.id;
        latest.current.tracking.uiInteraction('clip_comments_reply');
        openThread(target.commentID);
        latest.current.onReply?.(target);
      },
      pressAuthor(commentID: string, commentUserID: string): void {
        const { tracking, onPressAuthor } = latest.current;
        tracking.uiInteraction('clip_comments_author');
        tracking.commentAction({ actionType: 'profile_click', commentID, commentUserID });
        onPressAuthor?.(commentUserID);
      },
      // After a failed page the viewability callback stops asking for more, so this press is what
      // starts paging again.
      retryLoadMore(): void {
        latest.current.tracking.uiInteraction('clip_comments_load_more_retry');
        latest.current.onLoadMore();
      },
    };
  }, [store, latest]);

  // A reloaded first page empties the threads; those that are open load again.
  useEffect(
    () =>
      store.subscribe((state, previous) => {
        // Lets through only the step from loading to not loading; other store updates stop here.
        if (state.isLoading || !previous.isLoading) return;
        for (const id of latest.current.expandedCommentIDs) {
          if (!threadOf(state, id).hasLoaded && missingReplyCount(state, id) > 0)
            latest.current.onLoadReplies(id);
        }
      }),
    [store, latest],
  );

  return { expandedCommentIDs, answered, actions };
}

export type ListActions = ReturnType<typeof useListActions>['actions'];
