/*
 * Gives components one hook for each value or action they need from the nearest provider's store.
 * Each hook selects narrowly, so a component renders again only when its own value changes. The
 * hooks that take an id look up a single entry, which suits a row in a list.
 */
import { useClipCommentsSelector } from './provider';

export const useClipCommentIds = () => useClipCommentsSelector((state) => state.commentIds);
/**
 * The whole map is replaced when a comment in it changes, so its readers render again for every
 * such change.
 */
export const useClipCommentsByID = () => useClipCommentsSelector((state) => state.commentsById);
export const useClipCommentReplyThreads = () => useClipCommentsSelector((state) => state.repliesByCommentID);
export const useClipCommentCount = () => useClipCommentsSelector((state) => state.commentCount);
export const useClipCommentsIsLoading = () => useClipCommentsSelector((state) => state.isLoading);
export const useClipCommentsIsLoadingMore = () => useClipCommentsSelector((state) => state.isLoadingMore);
/**
 * Also false before the first page, because the initial cursor is null.
 */
export const useClipCommentsHasMore = () => useClipCommentsSelector((state) => state.cursor !== null);
export const useClipCommentsHasLoaded = () => useClipCommentsSelector((state) => state.hasLoaded);
export const useClipCommentsError = () => useClipCommentsSelector((state) => state.error);
/** Whether the first page or a comment's replies have failed. A further page waits for the viewer. */
export const useHasClipCommentsFailure = () =>
  useClipCommentsSelector(
    ({ error, repliesByCommentID }) =>
      error === 'initial' || [...repliesByCommentID.values()].some(({ hasError }) => hasError),
  );
export const useClipCommentEligibility = () => useClipCommentsSelector((state) => state.eligibility);
export const useClipCommentReplyTarget = () => useClipCommentsSelector((state) => state.replyTarget);
/**
 * Actions are created once per store and state updates leave them in place, so selecting one
 * causes no further renders.
 */
export const useRevealClipComment = () => useClipCommentsSelector((state) => state.revealComment);
export const useStartClipCommentReply = () => useClipCommentsSelector((state) => state.startReply);
export const useCancelClipCommentReply = () => useClipCommentsSelector((state) => state.cancelReply);
/**
 * Undefined when the id is not stored, for instance a local id after its comment was confirmed.
 */
export const useClipComment = (id: string) => useClipCommentsSelector((state) => state.commentsById.get(id));
export const useClipCommentReplies = (id: string) =>
  useClipCommentsSelector((state) => state.repliesByCommentID.get(id));
/**
 * True only for a local id that is neither confirmed nor discarded yet.
 */
export const useIsClipCommentPending = (id: string) =>
  useClipCommentsSelector((state) => state.pendingCommentIDs.has(id));
export const useIsClipCommentRevealed = (id: string) =>
  useClipCommentsSelector((state) => state.revealedCommentIDs.has(id));
