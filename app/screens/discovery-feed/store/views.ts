import { TABS } from '../model';
import {
  EMPTY_EDGES,
  EMPTY_RECAP_CARDS,
  type FeedSession,
  itemIdOf,
  sessionHasMore,
  sessionIsEndOfContent,
} from './session';
import type { FeedStore, FeedStoreState } from './store';

/** What the screen reads of the session that it shows. */
export interface FeedSessionView
  extends Pick<
    FeedSession,
    | 'filteredEdges'
    | 'recapCards'
    | 'referralItemTrackingId'
    | 'referralDiscoverySurface'
    | 'injectedClipContentId'
    | 'backendSessionID'
    | 'generation'
    | 'requestID'
  > {
  loading: boolean;
  isRefreshing: boolean;
  hasError: boolean;
  isEndOfContent: boolean;
  isLoadingMore: boolean;
  hasPagingError: boolean;
  hasCompletedInitial: boolean;
  maxStreamWatchSeconds: number | null;
  watchBreakpoints: readonly number[] | null;
}

const EMPTY_VIEW: FeedSessionView = {
  filteredEdges: EMPTY_EDGES,
  recapCards: EMPTY_RECAP_CARDS,
  referralItemTrackingId: null,
  referralDiscoverySurface: null,
  injectedClipContentId: null,
  backendSessionID: null,
  generation: 0,
  requestID: '',
  loading: false,
  isRefreshing: false,
  hasError: false,
  isEndOfContent: false,
  isLoadingMore: false,
  hasPagingError: false,
  hasCompletedInitial: false,
  maxStreamWatchSeconds: null,
  watchBreakpoints: null,
};

/** Returns a new object on each call: compare it shallowly. */
export function selectSessionView({ sessions }: FeedStoreState, key: string): FeedSessionView {
  const session = sessions[key];
  if (!session) return EMPTY_VIEW;
  const { initialStatus, paginationStatus, refreshing, watchBehavior } = session;
  return {
    filteredEdges: session.filteredEdges,
    recapCards: session.recapCards,
    referralItemTrackingId: session.referralItemTrackingId,
    referralDiscoverySurface: session.referralDiscoverySurface,
    injectedClipContentId: session.injectedClipContentId,
    backendSessionID: session.backendSessionID,
    generation: session.generation,
    requestID: session.requestID,
    loading: initialStatus === 'loading' && !refreshing,
    isRefreshing: refreshing,
    // With no row there is no footer either, which would say that the next page failed.
    hasError:
      initialStatus === 'error' || (paginationStatus === 'error' && session.filteredEdges.length === 0),
    isEndOfContent: sessionIsEndOfContent(session),
    isLoadingMore: paginationStatus === 'loading',
    hasPagingError: paginationStatus === 'error',
    hasCompletedInitial: initialStatus === 'ready',
    maxStreamWatchSeconds: watchBehavior?.maxStreamWatchSeconds ?? null,
    watchBreakpoints: watchBehavior?.watchFireBehavior?.watchInteractionIntervals ?? null,
  };
}

/** A summary of the store, for debugging. */
export const projectFeedState = (state: FeedStoreState) => ({
  activeKeyByTab: state.activeKeyByTab,
  feedFocusId: state.feedFocusId,
  blockedUserCount: state.blockedUserIds.size,
  hiddenItemCount: state.hiddenItemIds.size,
  removedAdCount: state.removedAdIds.size,
  sessions: Object.fromEntries(
    Object.entries(state.sessions).map(([key, session]) => [
      key,
      {
        key,
        feedLocation: session.feedLocation,
        initialStatus: session.initialStatus,
        paginationStatus: session.paginationStatus,
        refreshing: session.refreshing,
        generation: session.generation,
        edgeCount: session.edges.length,
        filteredEdgeCount: session.filteredEdges.length,
        recapCardCount: session.recapCards.length,
        seatedEdgeSlot: session.seatedEdge?.slot ?? null,
        currentIndex: session.currentIndex,
        hasMore: sessionHasMore(session),
        isEndOfContent: sessionIsEndOfContent(session),
        backendSessionID: session.backendSessionID,
        requestID: session.requestID,
        contentIds: session.filteredEdges.flatMap(({ node }) => itemIdOf(node) ?? []),
      },
    ]),
  ),
});

export type FeedStateSummary = ReturnType<typeof projectFeedState>;

/** The session that a tab shows; none for a tab that isn't a feed. */
export function sessionOfTab(store: FeedStore, tabIndex: number): FeedSession | undefined {
  const tab = TABS[tabIndex];
  if (tab !== 'live' && tab !== 'clips') return undefined;
  const { sessions, activeKeyByTab } = store.getState();
  return sessions[activeKeyByTab[tab] ?? ''];
}

/** The Live tab's session under its current filter. */
export const selectLiveSession = ({ sessions, activeKeyByTab }: FeedStoreState) =>
  sessions[activeKeyByTab.live ?? ''];

/** The Clips tab's session under its current filter. */
export const selectClipsSession = ({ sessions, activeKeyByTab }: FeedStoreState) =>
  sessions[activeKeyByTab.clips ?? ''];
