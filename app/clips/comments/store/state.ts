import type { ClipComment, ClipCommentReplyTarget, CommentEligibility } from '../model';

export interface ClipCommentReplyThread {
  /** The ids of the replies in display order; the viewer's pending replies are last. */
  ids: readonly string[];
  /** The viewer's sent replies that no page has had yet. They stay below those that load. */
  unlistedIds: readonly string[];
  cursor: string | null;
  isLoading: boolean;
  hasError: boolean;
  hasLoaded: boolean;
}

export type PageError = 'initial' | 'loadMore';

/** One clip's comments. Lists, maps and sets are replaced, never changed, so readers can compare by identity. */
export interface ClipCommentsState {
  clipSlug: string;
  /** The top-level comments, in display order. */
  commentIds: readonly string[];
  /** Comments and replies by id; pending ones under their local ids. */
  commentsById: ReadonlyMap<string, ClipComment>;
  /** The number of top-level comments, loaded or not. */
  commentCount: number;
  isLoading: boolean;
  isLoadingMore: boolean;
  cursor: string | null;
  hasLoaded: boolean;
  error: PageError | null;
  repliesByCommentID: ReadonlyMap<string, ClipCommentReplyThread>;
  revealedCommentIDs: ReadonlySet<string>;
  pendingCommentIDs: ReadonlySet<string>;
  /** When the service's answers should have the viewer's latest comment, by the monotonic clock. */
  registeredAtMs: number;
  replyTarget: ClipCommentReplyTarget | null;
  eligibility: CommentEligibility;
}

/** What an action changes; null when it has nothing to do. */
export type Change = Partial<ClipCommentsState> | null;

export const EMPTY_THREAD: ClipCommentReplyThread = {
  ids: [],
  unlistedIds: [],
  cursor: null,
  isLoading: false,
  hasError: false,
  hasLoaded: false,
};

export const initialState = (clipSlug: string, commentCount: number): ClipCommentsState => ({
  clipSlug,
  commentIds: [],
  commentsById: new Map(),
  commentCount,
  isLoading: false,
  isLoadingMore: false,
  cursor: null,
  hasLoaded: false,
  error: null,
  repliesByCommentID: new Map(),
  revealedCommentIDs: new Set(),
  pendingCommentIDs: new Set(),
  registeredAtMs: Number.NEGATIVE_INFINITY,
  replyTarget: null,
  eligibility: { kind: 'loading' },
});

export const threadOf = (state: ClipCommentsState, commentID: string): ClipCommentReplyThread =>
  state.repliesByCommentID.get(commentID) ?? EMPTY_THREAD;

/** How many of a comment's replies are not in its thread yet. */
export const missingReplyCount = (state: ClipCommentsState, commentID: string): number =>
  (state.commentsById.get(commentID)?.replyCount ?? 0) - threadOf(state, commentID).ids.length;

export const withThread = (
  state: ClipCommentsState,
  commentID: string,
  change: Partial<ClipCommentReplyThread>,
) => ({
  repliesByCommentID: new Map(state.repliesByCommentID).set(commentID, {
    ...threadOf(state, commentID),
    ...change,
  }),
});

/** Changes a comment's reply count, in a map that hasn't been published yet. */
export function addToReplyCount(comments: Map<string, ClipComment>, id: string, difference: number): void {
  const comment = comments.get(id);
  if (comment) comments.set(id, { ...comment, replyCount: Math.max(0, comment.replyCount + difference) });
}
