/*
 * Flattens the comments, their threads and the paging row into the single array that the list
 * draws. For each comment, in the order of `commentIds`, come its own row, then its replies if the
 * thread is open, then the toggle. The builder is pure, so the caller can memoize it on its
 * inputs.
 */
import type { ClipCommentReplyThread, ClipCommentsState } from '../store';

/**
 * The viewability code tells rows apart by these prefixes and cuts `reply_` off to get the id, so
 * no comment id may begin with one of them.
 */
export const REPLY_ROW_KEY_PREFIX = 'reply_';
export const REPLIES_TOGGLE_ROW_KEY_PREFIX = 'replies_toggle_';
export const LOAD_MORE_ROW_KEY_PREFIX = 'load_more_';

export type ClipCommentsListItem =
  | { kind: 'comment'; key: string; commentID: string; isFirst: boolean }
  | { kind: 'reply' | 'replies-toggle'; key: string; commentID: string }
  | { kind: 'load-more'; key: string };

interface ListInputs extends Pick<ClipCommentsState, 'commentIds' | 'commentsById' | 'repliesByCommentID'> {
  expandedCommentIDs: ReadonlySet<string>;
  blockedUserIDs: ReadonlySet<string>;
  hasMore: boolean;
}

/** Whether the thread has loaded, and has nothing to show: no replies, or only those of blocked people. */
const isEmptyAfterLoad = (thread: ClipCommentReplyThread | undefined, shownIds: readonly string[]): boolean =>
  thread?.hasLoaded === true &&
  !thread.isLoading &&
  !thread.hasError &&
  shownIds.length === 0 &&
  (thread.ids.length === 0 || thread.cursor === null);

export function buildClipCommentsListItems(inputs: ListInputs): ClipCommentsListItem[] {
  const { commentIds, commentsById, repliesByCommentID, expandedCommentIDs, blockedUserIDs, hasMore } =
    inputs;
  const isShown = (id: string) => !blockedUserIDs.has(commentsById.get(id)?.authorID ?? '');
  const items: ClipCommentsListItem[] = [];
  for (const commentID of commentIds) {
    const comment = commentsById.get(commentID);
    // Skipping a blocked person's comment drops its whole thread too, replies by others included.
    if (!comment || !isShown(commentID)) continue;
    // Goes by the rows built so far, not by the position in `commentIds`: if the first comment is
    // blocked, the second gets `isFirst`.
    items.push({ kind: 'comment', key: commentID, commentID, isFirst: items.length === 0 });
    const thread = repliesByCommentID.get(commentID);
    const replyIds = thread?.ids.filter(isShown) ?? [];
    if (expandedCommentIDs.has(commentID)) {
      for (const id of replyIds) items.push({ kind: 'reply', key: REPLY_ROW_KEY_PREFIX + id, commentID: id });
    }
    if (comment.replyCount > 0 && !isEmptyAfterLoad(thread, replyIds)) {
      items.push({ kind: 'replies-toggle', key: REPLIES_TOGGLE_ROW_KEY_PREFIX + commentID, commentID });
    }
  }
  // A new key for each page makes a row that is still on screen report as visible again.
  if (hasMore) items.push({ kind: 'load-more', key: LOAD_MORE_ROW_KEY_PREFIX + commentIds.length });
  return items;
}
