import type { ClipComment, ClipCommentsPage } from '../model';
import {
  addToReplyCount,
  type Change,
  type ClipCommentReplyThread,
  type ClipCommentsState,
  EMPTY_THREAD,
  threadOf,
  withThread,
} from './state';

/** How many pending comments a page lists already: the service has stored them, but its response hasn't come yet. */
const countStored = (comments: readonly ClipComment[], pending: readonly ClipComment[]): number =>
  Math.min(
    pending.length,
    comments.filter(({ authorID, body }) =>
      pending.some((sent) => sent.authorID === authorID && sent.body === body),
    ).length,
  );

/** How many comments of others a reloaded first page has that were made since the last read. */
function countNewcomers(
  { commentsById, cursor }: ClipCommentsState,
  { comments }: ClipCommentsPage,
  pending: readonly ClipComment[],
): number {
  const isKnown = ({ id }: ClipComment) => commentsById.has(id);
  // Below the oldest known comment are those that weren't loaded, unless all were.
  const end = (cursor !== null && comments.findLastIndex(isKnown) + 1) || comments.length;
  const newcomers = comments.slice(0, end).filter((comment) => !isKnown(comment));
  return newcomers.length - countStored(newcomers, pending);
}

/** Replaces everything that was loaded, and keeps what the viewer is still sending. */
export function withFirstPage(
  state: ClipCommentsState,
  page: ClipCommentsPage,
  initialCount: number,
): Change {
  const pending = [...state.pendingCommentIDs].flatMap((id) => state.commentsById.get(id) ?? []);
  const pendingTopLevel = pending.filter(({ parentCommentID }) => parentCommentID === null);
  const listed = [...pendingTopLevel, ...page.comments];
  const commentsById = new Map(listed.map((comment) => [comment.id, comment]));
  for (const reply of pending) {
    if (reply.parentCommentID === null) continue;
    commentsById.set(reply.id, reply);
    addToReplyCount(commentsById, reply.parentCommentID, 1);
  }

  // The loaded replies are gone, so their threads must load again.
  const repliesByCommentID = new Map<string, ClipCommentReplyThread>();
  for (const [commentID, { ids, isLoading }] of state.repliesByCommentID) {
    const pendingIds = ids.filter((id) => state.pendingCommentIDs.has(id));
    repliesByCommentID.set(commentID, { ...EMPTY_THREAD, ids: pendingIds, isLoading });
  }

  return {
    commentIds: listed.map(({ id }) => id),
    commentsById,
    repliesByCommentID,
    // The initial count is stale: it lacks every comment made since.
    commentCount: state.hasLoaded
      ? state.commentCount + countNewcomers(state, page, pendingTopLevel)
      : initialCount > 0
        ? state.commentCount
        : page.pageCount + pendingTopLevel.length - countStored(page.comments, pendingTopLevel),
    cursor: page.nextCursor,
    isLoading: false,
    hasLoaded: true,
    error: null,
  };
}

function merge(known: ReadonlyMap<string, ClipComment>, page: ClipCommentsPage) {
  const commentsById = new Map(known);
  const newIds: string[] = [];
  for (const comment of page.comments) {
    if (!commentsById.has(comment.id)) newIds.push(comment.id);
    commentsById.set(comment.id, comment);
  }
  return { commentsById, newIds };
}

export function withNextPage(state: ClipCommentsState, page: ClipCommentsPage): Change {
  const { commentsById, newIds } = merge(state.commentsById, page);
  const commentIds = [...state.commentIds, ...newIds];
  return { commentIds, commentsById, cursor: page.nextCursor, isLoadingMore: false, error: null };
}

export function withReplies(state: ClipCommentsState, commentID: string, page: ClipCommentsPage): Change {
  const { commentsById } = merge(state.commentsById, page);
  const { ids, unlistedIds } = threadOf(state, commentID);
  const isSent = (id: string) => state.pendingCommentIDs.has(id) || unlistedIds.includes(id);
  const listed = new Set([...ids.filter((id) => !isSent(id)), ...page.comments.map(({ id }) => id)]);
  const isListed = (id: string) => listed.has(id);
  return {
    commentsById,
    ...withThread(state, commentID, {
      ids: [...listed, ...ids.filter((id) => !isListed(id))],
      unlistedIds: unlistedIds.filter((id) => !isListed(id)),
      cursor: page.nextCursor,
      isLoading: false,
      hasError: false,
      hasLoaded: true,
    }),
  };
}
