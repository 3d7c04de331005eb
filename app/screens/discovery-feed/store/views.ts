import { TABS } from '../model';
import { EMPTY_EDGES, type FeedSession, itemIdOf, sessionHasMore, sessionIsEndOfContent } from './session';
import type { FeedStore, FeedStoreState } from './store';

/** What a tab reads of the session that it shows. It leaves out what changes more often, such as the paging state. */
export interface FeedSessionView extends Pick<FeedSession, 'filteredEdges' | 'generation'> {
  /** Includes the time before the first request. */
  loading: boolean;
  isRefreshing: boolean;
  hasError: boolean;
  isEndOfContent: boolean;
}

const EMPTY_VIEW: FeedSessionView = {
  filteredEdges: EMPTY_EDGES,
  generation: 0,
  loading: true,
  isRefreshing: false,
  hasError: false,
  isEndOfContent: false,
};

/** Returns a new object on each call: compare it shallowly. */
export function selectSessionView({ sessions }: FeedStoreState, key: string): FeedSessionView {
  const session = sessions[key];
  if (!session) return EMPTY_VIEW;
  const { filteredEdges, generation, initialStatus, paginationStatus, refreshing } = session;
  // With no row there is no footer either, which would say that the next page failed.
  const hasError = initialStatus === 'error' || (paginationStatus === 'error' && filteredEdges.length === 0);
  return {
    filteredEdges,
    generation,
    loading: !(initialStatus === 'ready' || hasError || refreshing),
    isRefreshing: refreshing,
    hasError,
    isEndOfContent: sessionIsEndOfContent(session),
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

/**
 * The ids of the recommendations that have loaded from a category. Its own feed doesn't count: that shows what the viewer has
 * chosen.
 */
export const loadedFromCategory = ({ sessions }: FeedStoreState, categoryId: string): string[] =>
  Object.values(sessions).flatMap(({ subfeedFilter, filteredEdges }) =>
    subfeedFilter?.type === 'category'
      ? []
      : filteredEdges
          .flatMap(({ node }) => (node?.__typename === 'FeedShelf' ? (node.items ?? []) : (node ?? [])))
          .flatMap((node) =>
            (node.__typename === 'FeedClip' || node.__typename === 'FeedStream') &&
            node.content?.game?.id === categoryId
              ? node.content.id
              : [],
          ),
  );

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
