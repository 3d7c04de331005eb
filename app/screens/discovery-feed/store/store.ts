import { createStore, type StoreApi } from 'zustand/vanilla';
import type { AppRoutes } from '#app/navigation';
import { MAX_AGE_AFTER_COVER_MS } from '#app/platform';
import type { FeedEdge, FeedItemsPage, SubfeedFilter } from '../model';
import type { FeedStoreDeps } from './dependencies';
import { createFeedLoading, createUnloaded, type FeedRefreshOptions } from './loading';
import {
  EMPTY_EDGES,
  type FeedFilters,
  type FeedSession,
  type FeedStoreTab,
  feedKey,
  hidingIdsOf,
  linkedClipSlug,
  withFilteredEdges,
} from './session';

export type FeedInitialEntry =
  | (NonNullable<AppRoutes['DiscoveryFeed']> & {
      /** A live channel to place first in Live. */
      channelId?: string;
    })
  | undefined;

export interface FeedStoreState extends FeedFilters {
  /** The sessions by key, in the order in which they were begun. */
  sessions: Readonly<Record<string, FeedSession>>;
  activeKeyByTab: Readonly<Partial<Record<FeedStoreTab, string>>>;
  /** Changes whenever a tab shows another session. */
  feedFocusId: string;
  /** The item that Undo last brought back. */
  lastUnhiddenItemId: string | null;

  /** Shows the tab under this filter. Loads nothing: `fetchInitial` does. */
  setSubfeed(tab: FeedStoreTab, filter?: SubfeedFilter | null): void;
  /** Forgets the sessions that no tab shows, beyond a number to keep. */
  dropInactive(kept?: number): void;
  fetchInitial(key: string): Promise<void>;
  /** Repeats the request of a failed first page. Until it succeeds, the session shows as failed, not as loading. */
  repeatFailedInitial(key: string): Promise<void>;
  fetchMore(key: string): Promise<void>;
  refresh(key: string, options?: FeedRefreshOptions): Promise<void>;
  /** Reads the seated video again, in case the viewer has watched on elsewhere. Never fails. */
  rereadSeatedEdge(): Promise<void>;
  /** Takes a page that was loaded elsewhere, if the session still needs one. */
  seed(key: string, page: FeedItemsPage | null | undefined): boolean;
  setCurrentIndex(key: string, index: number): void;
  clearReferral(key: string): void;
  blockUsers(ids: readonly string[]): void;
  hideItem(id: string): void;
  /** `itemId` is the item that the viewer had hidden, if `id` hid its whole channel. */
  unhideItem(id: string, itemId?: string): void;
  removeAd(id: string): void;
  /** Returns false while the clip is being loaded for a link, or heads a recent Clips session through one. */
  claimClipDeepLink(slug: string): boolean;
  releaseClipDeepLink(slug: string): void;
  rearm(): void;
  dispose(): void;
}

export type FeedStore = StoreApi<FeedStoreState>;

const NOTHING: ReadonlySet<string> = new Set();

function createSession(
  tab: FeedStoreTab,
  subfeedFilter: SubfeedFilter | null,
  deps: Pick<FeedStoreDeps, 'createId' | 'createAdAttributes'>,
): FeedSession {
  return {
    key: feedKey(tab, subfeedFilter),
    feedLocation: tab === 'clips' ? 'CLIPS' : 'LIVE',
    subfeedFilter,
    ...createUnloaded(deps),
    filteredEdges: EMPTY_EDGES,
    referralItemTrackingId: null,
    referralDiscoverySurface: null,
    recommendedLimit: null,
    watchBehavior: null,
    refreshing: false,
    generation: 0,
    lastFetchedAt: 0,
  };
}

/** The inactive sessions beyond the limit, least recently used first. */
function surplus(
  { sessions, activeKeyByTab }: Pick<FeedStoreState, 'sessions' | 'activeKeyByTab'>,
  allowed: number,
): string[] {
  const active = Object.values(activeKeyByTab);
  const inactive = Object.values(sessions)
    .filter(({ key }) => !active.includes(key))
    .sort((a, b) => a.lastFetchedAt - b.lastFetchedAt);
  return inactive.slice(0, Math.max(0, inactive.length - allowed)).map(({ key }) => key);
}

/** What the feed has loaded, for as long as its screen is there and its viewer stays the same. */
export function createFeedStore(
  deps: FeedStoreDeps,
  { initialEntry }: { initialEntry?: FeedInitialEntry } = {},
): FeedStore {
  let isDisposed = false;
  /** The link whose refresh runs. A newer link supersedes that refresh, and so takes the claim. */
  let loadingSlug: string | null = null;

  return createStore<FeedStoreState>()((set, get) => {
    const derive = (session: FeedSession, filters: FeedFilters = get()): FeedSession =>
      withFilteredEdges(session, filters);

    function patch(key: string, changes: Partial<FeedSession>): void {
      const { sessions } = get();
      const before = sessions[key];
      if (!before) return;
      const merged = { ...before, ...changes };
      const hasOtherContent =
        merged.edges !== before.edges ||
        merged.recapCards !== before.recapCards ||
        merged.seatedEdge !== before.seatedEdge;
      set({ sessions: { ...sessions, [key]: hasOtherContent ? derive(merged) : merged } });
    }

    /** Changes a filter, and recomputes the rows of every session in the same update. */
    function setFilter(change: Partial<FeedFilters>, more: Partial<FeedStoreState> = {}): void {
      set((state) => {
        const filters = { ...state, ...change };
        const sessions = Object.fromEntries(
          Object.entries(state.sessions).map(([key, session]) => [key, derive(session, filters)]),
        );
        return { ...change, ...more, sessions };
      });
    }

    /** Takes back that the viewer has hidden an item or its channel, now that they have opened it by a link. */
    function reveal({ node }: FeedEdge): void {
      const hidden = get().hiddenItemIds;
      const hiddenItemIds = new Set(hidden);
      for (const id of node ? hidingIdsOf(node) : []) hiddenItemIds.delete(id);
      if (hiddenItemIds.size < hidden.size) setFilter({ hiddenItemIds });
    }

    const find = (key: string) => (isDisposed ? undefined : get().sessions[key]);

    const isRecent = (session: FeedSession) => deps.now() - session.lastFetchedAt < MAX_AGE_AFTER_COVER_MS;

    return {
      sessions: {},
      activeKeyByTab: {},
      feedFocusId: deps.createId(),
      blockedUserIds: NOTHING,
      hiddenItemIds: NOTHING,
      removedAdIds: NOTHING,
      lastUnhiddenItemId: null,

      ...createFeedLoading(deps, { find, patch, derive, reveal }, initialEntry?.channelId),

      setSubfeed(tab, filter = null) {
        const key = feedKey(tab, filter);
        const { sessions, activeKeyByTab, feedFocusId } = get();
        const isActive = activeKeyByTab[tab] === key;
        const known = sessions[key];
        const isKept = known && (isActive || isRecent(known));
        set({
          sessions: isKept ? sessions : { ...sessions, [key]: createSession(tab, filter, deps) },
          activeKeyByTab: { ...activeKeyByTab, [tab]: key },
          feedFocusId: isActive ? feedFocusId : deps.createId(),
        });
        get().dropInactive(deps.maxInactiveSessions);
      },
      dropInactive(kept = 0) {
        const gone = surplus(get(), kept);
        if (gone.length === 0) return;
        const others = Object.entries(get().sessions).filter(([key]) => !gone.includes(key));
        set({ sessions: Object.fromEntries(others) });
      },

      setCurrentIndex: (key, currentIndex) => patch(key, { currentIndex }),
      clearReferral(key) {
        const { referralItemTrackingId, referralDiscoverySurface } = get().sessions[key] ?? {};
        if (referralItemTrackingId || referralDiscoverySurface) {
          patch(key, { referralItemTrackingId: null, referralDiscoverySurface: null });
        }
      },

      blockUsers(ids) {
        const { blockedUserIds } = get();
        const news = ids.filter((id) => id && !blockedUserIds.has(id));
        if (news.length > 0) setFilter({ blockedUserIds: new Set([...blockedUserIds, ...news]) });
      },
      hideItem(id) {
        const { hiddenItemIds } = get();
        if (!hiddenItemIds.has(id)) setFilter({ hiddenItemIds: new Set([...hiddenItemIds, id]) });
      },
      unhideItem(id, itemId = id) {
        const hiddenItemIds = new Set(get().hiddenItemIds);
        if (hiddenItemIds.delete(id)) setFilter({ hiddenItemIds }, { lastUnhiddenItemId: itemId });
      },
      removeAd(id) {
        const { removedAdIds } = get();
        if (!removedAdIds.has(id)) setFilter({ removedAdIds: new Set([...removedAdIds, id]) });
      },

      claimClipDeepLink(slug) {
        const clips = get().sessions[feedKey('clips')];
        // An old session loads again when the viewer returns, and would lose the clip.
        const isShown = clips && isRecent(clips) && slug === linkedClipSlug(clips);
        if (slug === loadingSlug || isShown) return false;
        loadingSlug = slug;
        return true;
      },
      releaseClipDeepLink(slug) {
        if (slug === loadingSlug) loadingSlug = null;
      },

      rearm() {
        isDisposed = false;
      },
      dispose() {
        if (isDisposed) return;
        isDisposed = true;
        loadingSlug = null;
        set({ sessions: {} });
      },
    };
  });
}
