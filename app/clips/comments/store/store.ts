/*
 * Builds the vanilla Zustand store that holds one clip's comments together with the actions that
 * change them. Each action runs a pure function over the current state and merges the partial
 * change it returns. The functions for pages and for pending comments live in their own modules;
 * the short ones are written inline. Callers do the loading themselves and report its start,
 * result or failure through the actions.
 */
import { createStore, type StoreApi } from 'zustand/vanilla';
import {
  type ClipCommentReplyTarget,
  type ClipCommentsPage,
  type CommentEligibility,
  isSameCommentEligibility,
} from '../model';
import { withFirstPage, withNextPage, withReplies } from './pages';
import {
  confirmComment,
  confirmReply,
  discardComment,
  discardReply,
  insertComment,
  insertReply,
} from './pending';
import { type Change, type ClipCommentsState, initialState, type PageError, withThread } from './state';

/**
 * `initialCount` is captured here because both `receiveFirstPage` and `reset` need the count the
 * store started with.
 */
function createActions({ getState, setState }: StoreApi<ClipCommentsState>, initialCount: number) {
  const action =
    <Args extends unknown[]>(reduce: (state: ClipCommentsState, ...args: Args) => Change) =>
    (...args: Args): void => {
      // State is read at the time of the call, so a late response applies to what is current and
      // not to what its request saw.
      const change = reduce(getState(), ...args);
      // `setState` merges, which keeps the actions and untouched fields. Skipping it on null means
      // that subscribers are not notified.
      if (change) setState(change);
    };
  return {
    beginLoad: action(() => ({ isLoading: true, error: null })),
    receiveFirstPage: action((state, page: ClipCommentsPage) => withFirstPage(state, page, initialCount)),
    beginLoadMore: action(() => ({ isLoadingMore: true, error: null })),
    receiveNextPage: action(withNextPage),
    failLoad: action((_state, error: PageError) => ({ isLoading: false, isLoadingMore: false, error })),
    beginRepliesLoad: action((state, id: string) =>
      withThread(state, id, { isLoading: true, hasError: false }),
    ),
    receiveReplies: action(withReplies),
    failReplies: action((state, id: string) => withThread(state, id, { isLoading: false, hasError: true })),
    revealComment: action(({ revealedCommentIDs }, id: string) =>
      revealedCommentIDs.has(id) ? null : { revealedCommentIDs: new Set(revealedCommentIDs).add(id) },
    ),
    insertPendingComment: action(insertComment),
    confirmPendingComment: action(confirmComment),
    discardPendingComment: action(discardComment),
    insertPendingReply: action(insertReply),
    confirmPendingReply: action(confirmReply),
    discardPendingReply: action(discardReply),
    startReply: action((_state, replyTarget: ClipCommentReplyTarget) => ({ replyTarget })),
    cancelReply: action(({ replyTarget }) => replyTarget && { replyTarget: null }),
    receiveEligibility: action((state, eligibility: CommentEligibility) =>
      isSameCommentEligibility(state.eligibility, eligibility) ? null : { eligibility },
    ),
    reset: action(({ clipSlug }) => initialState(clipSlug, initialCount)),
  };
}

export type ClipCommentsStoreState = ClipCommentsState & ReturnType<typeof createActions>;
export type ClipCommentsStore = StoreApi<ClipCommentsStoreState>;

export interface ClipCommentsStoreOptions {
  clipSlug: string;
  initialCommentCount?: number;
}

/**
 * The actions get the store itself and not its state, which does not exist yet while this
 * initializer runs; they read it only when called.
 */
export const createClipCommentsStore = ({
  clipSlug,
  initialCommentCount = 0,
}: ClipCommentsStoreOptions): ClipCommentsStore =>
  createStore<ClipCommentsStoreState>((_set, _get, store) => ({
    ...initialState(clipSlug, initialCommentCount),
    ...createActions(store, initialCommentCount),
  }));
