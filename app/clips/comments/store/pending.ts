/** The viewer's own comments: each is inserted under a local id, then confirmed or discarded. */
import { clock, REGISTERED_MS } from '#app/platform';
import type { ClipComment } from '../model';
import { addToReplyCount, type Change, type ClipCommentsState, threadOf, withThread } from './state';

/**
 * Copies the map and the set before adding to them, because the published state's collections must
 * stay unchanged for readers that compare by identity.
 */
const added = (state: ClipCommentsState, comment: ClipComment) => ({
  commentsById: new Map(state.commentsById).set(comment.id, comment),
  pendingCommentIDs: new Set(state.pendingCommentIDs).add(comment.id),
});

/** Drops a local copy, and stores the service's copy if there is one. */
function settled(state: ClipCommentsState, localID: string, stored?: ClipComment) {
  // Both collections are copied so that the previous state keeps its own.
  const commentsById = new Map(state.commentsById);
  const pendingCommentIDs = new Set(state.pendingCommentIDs);
  // The local entry goes before the stored one is written, so the stored copy survives even if the
  // two ids are equal.
  commentsById.delete(localID);
  pendingCommentIDs.delete(localID);
  // A discard ends here and leaves `registeredAtMs` as it was; only a confirmation moves it
  // forward.
  if (!stored) return { commentsById, pendingCommentIDs };
  commentsById.set(stored.id, stored);
  return { commentsById, pendingCommentIDs, registeredAtMs: clock().monotonic() + REGISTERED_MS };
}

const without = (ids: readonly string[], localID: string) => ids.filter((id) => id !== localID);

// A page may have listed the stored comment before the mutation responded.
const swapped = (ids: readonly string[], localID: string, storedID: string) =>
  ids.includes(storedID) ? without(ids, localID) : ids.map((id) => (id === localID ? storedID : id));

/**
 * New comments go to the front of the list, and the count rises at once rather than on
 * confirmation.
 */
export const insertComment = (state: ClipCommentsState, comment: ClipComment): Change => ({
  ...added(state, comment),
  commentIds: [comment.id, ...state.commentIds],
  commentCount: state.commentCount + 1,
});

/**
 * `commentCount` is left out because the insertion has already counted this comment. A local id
 * that is not pending, such as one already settled, changes nothing.
 */
export function confirmComment(state: ClipCommentsState, localID: string, stored: ClipComment): Change {
  if (!state.pendingCommentIDs.has(localID)) return null;
  return { ...settled(state, localID, stored), commentIds: swapped(state.commentIds, localID, stored.id) };
}

export function discardComment(state: ClipCommentsState, localID: string): Change {
  if (!state.pendingCommentIDs.has(localID)) return null;
  return {
    ...settled(state, localID),
    commentIds: without(state.commentIds, localID),
    commentCount: Math.max(0, state.commentCount - 1),
  };
}

/**
 * The parent must be stored. Its `replyCount` is raised in the fresh map that `added` returned, so
 * that call has to come first. `commentCount` covers top-level comments only and stays as it is.
 */
export function insertReply(state: ClipCommentsState, parentID: string, reply: ClipComment): Change {
  if (!state.commentsById.has(parentID)) return null;
  const change = added(state, { ...reply, parentCommentID: parentID });
  addToReplyCount(change.commentsById, parentID, 1);
  return { ...change, ...withThread(state, parentID, { ids: [...threadOf(state, parentID).ids, reply.id] }) };
}

export function confirmReply(
  state: ClipCommentsState,
  parentID: string,
  localID: string,
  stored: ClipComment,
): Change {
  const thread = state.repliesByCommentID.get(parentID);
  if (!thread || !state.pendingCommentIDs.has(localID)) return null;
  const ids = swapped(thread.ids, localID, stored.id);
  // If no page has listed the stored reply, its id is also noted as unlisted: ids `1, local_1`
  // confirmed as `mine` become `1, mine`, with `mine` unlisted.
  const unlistedIds = thread.ids.includes(stored.id)
    ? thread.unlistedIds
    : [...thread.unlistedIds, stored.id];
  return { ...settled(state, localID, stored), ...withThread(state, parentID, { ids, unlistedIds }) };
}

export function discardReply(state: ClipCommentsState, parentID: string, localID: string): Change {
  if (!state.pendingCommentIDs.has(localID)) return null;
  const change = settled(state, localID);
  addToReplyCount(change.commentsById, parentID, -1);
  const thread = state.repliesByCommentID.get(parentID);
  // Without a thread, the spread of undefined adds nothing and only the comment maps change.
  return { ...change, ...(thread && withThread(state, parentID, { ids: without(thread.ids, localID) })) };
}
