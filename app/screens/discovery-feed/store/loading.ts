/*
 * Loads a feed session: its first page, later pages, refreshes and pages handed in from outside. A
 * request puts a marker in the session, and its answer is committed only if that marker is still
 * there, so late answers can't overwrite newer state. A refresh resets the session and raises its
 * generation before it loads again. Recap cards and the seated video load beside the first page,
 * and neither may shift rows that the viewer has reached. Links wait in `pendingLinks` until a
 * first page arrives.
 */
import { noop } from '#app/platform';
import {
  buildFeedItemsVariables,
  DEFAULT_PAGE_SIZE,
  type FeedEdge,
  type FeedItemsPage,
  type FeedRequest,
  getContentId,
} from '../model';
import type { FeedRequestTrackRecord, FeedStoreDeps } from './dependencies';
import { mergeFeedEdges } from './merge';
import {
  EMPTY_EDGES,
  EMPTY_RECAP_CARDS,
  type FeedRequestMarker,
  type FeedSession,
  feedKey,
  initialLimit,
  nextPageLimit,
  type SeatedEdge,
  seatedEdgeRowIndex,
  sessionHasMore,
  sessionId,
} from './session';

/** Pages in a row that bring nothing new before the store takes the feed for ended. */
const MAX_EMPTY_PAGES = 2;

/**
 * Pages in a row that bring no row to show before the store takes the feed for ended: their items are new, but hidden or
 * of kinds that this version of the app can't show.
 */
const MAX_ROWLESS_PAGES = 5;

export interface FeedRefreshOptions {
  /** The clip to place first. */
  clipSlug: string;
  /**
   * Goes out with the first page's request, whereas `clipSlug` makes the store fetch a clip and
   * put it first.
   */
  seedClipSlug?: string;
  sourceItemTrackingId?: string;
  sourceDiscoverySurface?: string;
}

/** The part of a session that each refresh resets. */
export const createUnloaded = (deps: Pick<FeedStoreDeps, 'createId' | 'createAdAttributes'>) =>
  ({
    clientSessionID: deps.createId(),
    backendSessionID: null,
    requestID: '',
    adAttributes: deps.createAdAttributes(),
    edges: EMPTY_EDGES,
    injectedClipContentId: null,
    recapCards: EMPTY_RECAP_CARDS,
    seatedEdge: null,
    fallbackCursor: null,
    backendEndOfContent: false,
    localEndOfContent: false,
    emptyPageCount: 0,
    rowlessPageCount: 0,
    currentIndex: 0,
    requestIdByContentId: new Map(),
    watchStateByContentId: new Map(),
    initialStatus: 'idle',
    paginationStatus: 'idle',
    initialRequest: null,
    moreRequest: null,
  }) satisfies Partial<FeedSession>;

/**
 * Access to the store's sessions by key. Code that has awaited something must call `find` again,
 * since its earlier session object may be out of date.
 */
interface Sessions {
  /** Finds a session. Undefined once the session, or the whole store, is gone. */
  find(key: string): FeedSession | undefined;
  patch(key: string, changes: Partial<FeedSession>): void;
  /** Recomputes a session's rows. */
  derive(session: FeedSession): FeedSession;
  /** Shows a linked item although the viewer had hidden it. */
  reveal(edge: FeedEdge): void;
}

/** The page that arrives first. The host's counts only if it has items, and only the network can fail the load. */
const firstOf = (
  network: Promise<FeedItemsPage | null>,
  preload: Promise<FeedItemsPage | null>,
): Promise<FeedItemsPage | null> =>
  new Promise((resolve, reject) => {
    // A promise settles once, so the slower page is ignored. If the preload is empty or fails,
    // nothing happens and the network decides.
    network.then(resolve, reject);
    preload.then((page) => {
      if (page?.edges?.length) resolve(page);
    }, noop);
  });

/** `firstChannelId` names the live channel to place first in Live, until that has loaded. */
export function createFeedLoading(
  deps: FeedStoreDeps,
  { find, patch, derive, reveal }: Sessions,
  firstChannelId?: string,
) {
  /** Links whose first page hasn't arrived, by session key: a retry still leads to the linked clip. */
  const pendingLinks = new Map<string, FeedRefreshOptions>();
  // Cleared once the whole Live feed has a first page, so a failed load tries the channel again
  // but a later refresh doesn't.
  let pendingChannelId = firstChannelId;

  /**
   * Guards against stale responses. One counts only if its session still exists, wasn't refreshed, and awaits
   * this request.
   */
  const expect = (key: string, isMine: (session: FeedSession) => boolean) => () => {
    const session = find(key);
    return session && isMine(session) ? session : undefined;
  };
  // Compares the marker by identity. A refresh sets both fields to null and a newer request puts
  // in its own object, so in either case the older answer no longer matches.
  const expectRequest = (key: string, field: 'initialRequest' | 'moreRequest', marker: FeedRequestMarker) =>
    expect(key, (session) => session[field] === marker);
  // Each refresh creates a new `clientSessionID`, while paging keeps it. Recaps and the seated
  // video therefore survive a page load but not a refresh.
  const expectSameFeed = (key: string, { clientSessionID }: FeedSession) =>
    expect(key, (session) => session.clientSessionID === clientSessionID);

  function track(key: string, record: Omit<FeedRequestTrackRecord, 'sessionID' | 'feedLocation'>): void {
    const session = find(key);
    if (!session) return;
    deps.track({ sessionID: sessionId(session), feedLocation: session.feedLocation, ...record });
  }

  // `more` is spread last so that it can override the session's values: `fetchMore` passes its own
  // `requestID` in place of the first page's.
  async function request(session: FeedSession, more: Partial<FeedRequest>): Promise<FeedItemsPage | null> {
    const { clientSessionID, feedLocation, subfeedFilter, adAttributes } = session;
    const variables = buildFeedItemsVariables({
      clientSessionID,
      requestID: session.requestID,
      feedLocation,
      subfeedFilter,
      adAttributes,
      context: deps.getRecommendationsContext(),
      supportedCodecs: deps.getSupportedClipVideoCodecs(),
      ...more,
    });
    return (await deps.query(variables)).feedItems;
  }

  // Changes the session's map in place. If an item comes again in a later page, the newer
  // request's id replaces the old one.
  function rememberRequest({ requestIdByContentId }: FeedSession, edges: readonly FeedEdge[], id: string) {
    for (const edge of edges) {
      const contentId = getContentId(edge);
      if (contentId) requestIdByContentId.set(contentId, id);
    }
  }

  function commitFirstPage(
    key: string,
    page: FeedItemsPage | null,
    requestID: string,
    linked?: FeedEdge | null,
  ) {
    const session = find(key);
    if (!session) return;
    if (!page) {
      // Clears `refreshing` as well, or a failed refresh would seem to go on forever.
      patch(key, { initialStatus: 'error', initialRequest: null, refreshing: false });
      return;
    }
    const own: readonly FeedEdge[] = page.edges ?? EMPTY_EDGES;
    // A linked item goes before the page's own edges, and its content id is kept so that `addPage`
    // can drop it from later pages.
    const edges = linked ? mergeFeedEdges([linked], own, false) : own;
    rememberRequest(session, edges, requestID);
    patch(key, {
      edges,
      ...(linked && { injectedClipContentId: getContentId(linked) }),
      backendSessionID: page.session?.id ?? null,
      fallbackCursor: page.fallbackCursor ?? session.fallbackCursor,
      recommendedLimit: page.recommendedLimit ?? session.recommendedLimit,
      backendEndOfContent: page.isEndOfContent ?? false,
      watchBehavior: page.watchBehavior ?? null,
      initialStatus: 'ready',
      initialRequest: null,
      refreshing: false,
      lastFetchedAt: deps.now(),
    });
  }

  const isWholeLiveFeed = ({ key }: FeedSession) => key === feedKey('live');

  /** Adds the recap cards, unless their row would move one that the viewer has reached. */
  async function addRecaps(session: FeedSession): Promise<void> {
    if (!deps.fetchRecaps || !isWholeLiveFeed(session)) return;
    const { key } = session;
    const whileSame = expectSameFeed(key, session);
    const cards = await deps.fetchRecaps().catch(() => null);
    const current = whileSame();
    if (!current || !cards) return;
    const recapCards = cards.length > 0 ? cards : EMPTY_RECAP_CARDS;
    // Derives the rows on trial, without storing them, and compares ids up to and including the
    // current row. With `currentIndex` 2, a recap row landing at index 1 changes `rows[1]` and the
    // cards are dropped; one landing at index 3 changes nothing that was reached.
    const rows = derive({ ...current, recapCards }).filteredEdges;
    for (let index = 0; index <= current.currentIndex; index++) {
      if (rows[index]?.id !== current.filteredEdges[index]?.id) return;
    }
    patch(key, { recapCards });
  }

  async function addSeatedEdge(session: FeedSession): Promise<void> {
    if (!deps.fetchSeatedEdge || !isWholeLiveFeed(session)) return;
    const { key } = session;
    const whileSame = expectSameFeed(key, session);
    const seatedEdge: SeatedEdge | null = await deps.fetchSeatedEdge().catch(() => null);
    const current = whileSame();
    // A seat that is already filled stays; only `rereadSeatedEdge` replaces it.
    if (!current || current.seatedEdge || !seatedEdge) return;
    const row = seatedEdgeRowIndex(current.filteredEdges, seatedEdge.slot);
    // The row must lie strictly below the viewer: at index 4 a video for index 5 still goes in, at
    // index 5 it is dropped. With no row index yet, nothing can shift and the video is kept for
    // later.
    if (row === null || current.currentIndex < row) patch(key, { seatedEdge });
  }

  /** Reads the seated video again, while its row is there: the viewer may have watched on elsewhere. */
  async function rereadSeatedEdge(): Promise<void> {
    const session = find(feedKey('live'));
    // Compares the edge by identity, so this holds only while the rows contain the very object
    // that was seated.
    if (!session?.seatedEdge || !session.filteredEdges.includes(session.seatedEdge.edge)) return;
    const whileSame = expectSameFeed(session.key, session);
    const seatedEdge = await deps.fetchSeatedEdge?.().catch(() => null);
    // A failed or empty read leaves the old video in place, so its row doesn't vanish under the
    // viewer.
    if (seatedEdge && whileSame()) patch(session.key, { seatedEdge });
  }

  /** With `isQuiet`, a failure stays on screen until the page has loaded. */
  async function load(key: string, isQuiet = false): Promise<void> {
    const options = pendingLinks.get(key);
    const idle = find(key);
    // Only an idle or failed session loads. A quiet load leaves the status at 'error', so a second
    // one can start meanwhile; its marker then makes the first answer stale.
    if (!idle || idle.initialStatus === 'loading' || idle.initialStatus === 'ready') return;
    const { generation } = idle;
    const requestID = deps.createId();
    const limit = initialLimit(idle);
    const marker = { generation, requestID };
    patch(key, {
      ...(!isQuiet && { initialStatus: 'loading' }),
      requestID,
      initialRequest: marker,
      lastFetchedAt: deps.now(),
    });
    // `idle` was read before the patch, so the new `requestID` has to be added for the request's
    // variables.
    const session = { ...idle, requestID };
    const isExpected = expectRequest(key, 'initialRequest', marker);
    const about = { requestID, limit, isPagination: false } as const;
    track(key, { ...about, phase: 'request' });

    // In an outage, each repeat would request these two again, and report the same failure.
    if (!isQuiet) void addRecaps(session);
    // A linked clip goes before the first channel. The fetch starts before the page's request and
    // isn't awaited here, so the two run side by side.
    const linking =
      (options && deps.fetchLinkedClip?.(options.clipSlug)) ??
      (pendingChannelId && isWholeLiveFeed(session) ? deps.fetchStream?.(pendingChannelId) : undefined);
    // Losing the linked item must not fail the page. The handler is attached at once because the
    // promise is awaited only after the page, and an earlier rejection would otherwise go
    // unhandled.
    const linkedItem = linking?.catch(() => null);
    const answer = request(session, { limit, seedClipSlug: options?.seedClipSlug });
    if (!isQuiet) void addSeatedEdge(session);
    // Generation 0 means that the session was never refreshed. A refresh asks for new content, so
    // it doesn't take the host's preloaded page.
    const isFirstOfAll = generation === 0 && isWholeLiveFeed(session);
    const preload = isFirstOfAll && deps.awaitHostPreload?.();
    try {
      const page = await (preload ? firstOf(answer, preload) : answer);
      // The page waits for the linked item, since adding it later would push down rows already on
      // screen.
      const linked = await linkedItem;
      // Checked after both awaits, because a refresh can happen during either one.
      if (!isExpected()) return;
      // A null page keeps the link, so the next attempt still leads to the clip.
      if (page) pendingLinks.delete(key);
      if (page && isWholeLiveFeed(session)) pendingChannelId = undefined;
      if (linked) reveal(linked);
      commitFirstPage(key, page, requestID, linked);
      // The quiet load skipped these two at its start; now that the page is there, they are
      // requested once.
      if (isQuiet && page) {
        void addRecaps(session);
        void addSeatedEdge(session);
      }
      track(key, { ...about, phase: 'response', status: page ? 'success' : 'fail' });
    } catch {
      // A stale failure must not put an error over a newer request or its result.
      if (!isExpected()) return;
      commitFirstPage(key, null, requestID);
      track(key, { ...about, phase: 'response', status: 'fail' });
    }
  }

  async function fetchMore(key: string): Promise<void> {
    const session = find(key);
    // One page loads at a time, and only after the first. A `paginationStatus` of 'error' passes,
    // which is how a failed page is retried.
    if (session?.initialStatus !== 'ready' || session.paginationStatus === 'loading') return;
    if (!sessionHasMore(session)) return;
    const requestID = deps.createId();
    const limit = nextPageLimit(session);
    const marker = { generation: session.generation, requestID };
    patch(key, { paginationStatus: 'loading', moreRequest: marker });
    const isExpected = expectRequest(key, 'moreRequest', marker);
    const about = { requestID, limit, isPagination: true } as const;
    track(key, { ...about, phase: 'request' });

    // The seated video came from a separate query, not from the feed's pages, so it is left out of
    // the interactions reported with this request.
    const seen = session.filteredEdges.filter((edge) => edge !== session.seatedEdge?.edge);
    const pendingInteractions = deps.buildPendingInteractions(seen);
    try {
      const page = await request(session, {
        requestID,
        limit,
        sessionID: session.backendSessionID,
        fallbackCursor: session.fallbackCursor,
        ...(pendingInteractions.length > 0 && { pendingInteractions }),
      });
      const current = isExpected();
      if (!current) return;
      // Takes the session as it is now, because recaps or the viewer's actions may have changed it
      // during the request.
      addPage(current, page, requestID);
      track(key, { ...about, phase: 'response', status: 'success' });
    } catch {
      if (!isExpected()) return;
      patch(key, { paginationStatus: 'error', moreRequest: null });
      track(key, { ...about, phase: 'response', status: 'fail' });
    }
  }

  function addPage(session: FeedSession, page: FeedItemsPage | null, requestID: string): void {
    const { injectedClipContentId } = session;
    // The linked clip already stands first, so its copy is dropped here even when the page asks
    // not to be deduplicated.
    const news = (page?.edges ?? []).filter(
      (edge) =>
        // A feed has one recap row, which comes with the first page.
        edge.node?.__typename !== 'FeedRecap' &&
        (injectedClipContentId === null || getContentId(edge) !== injectedClipContentId),
    );
    rememberRequest(session, news, requestID);
    const noDedupe = page?.shouldNotDedupe ?? false;
    const edges = mergeFeedEdges(session.edges, news, noDedupe);
    // Growth is judged after merging, so a page of repeats counts as empty. A null page has no
    // edges and counts as empty too.
    const hasGrown = edges.length > session.edges.length;
    const emptyPageCount = hasGrown ? 0 : session.emptyPageCount + 1;
    // Derives the rows on trial, since new edges may all be filtered out and add nothing to show.
    const hasNewRow = derive({ ...session, edges }).filteredEdges.length > session.filteredEdges.length;
    const rowlessPageCount = hasNewRow ? 0 : session.rowlessPageCount + 1;
    const isEndOfContent = page?.isEndOfContent ?? false;
    // Both counts restart on success, so only pages in a row matter. After one empty page a second
    // makes 2 and ends the feed; new but rowless items reset the first count, and the fifth such
    // page ends it through the second. This local end then holds until a refresh.
    const isFruitless = emptyPageCount >= MAX_EMPTY_PAGES || rowlessPageCount >= MAX_ROWLESS_PAGES;
    patch(session.key, {
      edges,
      backendSessionID: page?.session?.id ?? session.backendSessionID,
      fallbackCursor: page?.fallbackCursor ?? session.fallbackCursor,
      recommendedLimit: page?.recommendedLimit ?? session.recommendedLimit,
      backendEndOfContent: isEndOfContent,
      emptyPageCount,
      rowlessPageCount,
      localEndOfContent: session.localEndOfContent || (isFruitless && !isEndOfContent),
      paginationStatus: 'idle',
      moreRequest: null,
      lastFetchedAt: deps.now(),
    });
  }

  return {
    fetchInitial: (key: string): Promise<void> => load(key),
    fetchMore,
    rereadSeatedEdge,

    async repeatFailedInitial(key: string): Promise<void> {
      // Other states are left alone, so calling this for a loaded or loading session does nothing.
      if (find(key)?.initialStatus === 'error') await load(key, true);
    },

    async refresh(key: string, options?: FeedRefreshOptions): Promise<void> {
      const session = find(key);
      if (!session) return;
      // A refresh without options keeps a link whose page never arrived, and its referral fields
      // are set again below.
      if (options) pendingLinks.set(key, options);
      const link = pendingLinks.get(key);
      // Resetting the status to 'idle' is what lets `load` run, even if a load was under way.
      // `refreshing` is true only if there were items before, and the first page or its failure
      // clears it.
      patch(key, {
        refreshing: session.edges.length > 0,
        ...createUnloaded(deps),
        referralItemTrackingId: link?.sourceItemTrackingId ?? null,
        referralDiscoverySurface: link?.sourceDiscoverySurface ?? null,
        generation: session.generation + 1,
      });
      await load(key);
    },

    seed(key: string, page: FeedItemsPage | null | undefined): boolean {
      const session = find(key);
      // Takes a page only for an untouched session, so it can't replace content or compete with a
      // running load. False tells the caller that nothing was stored.
      if (session?.initialStatus !== 'idle' || session.edges.length > 0 || !page?.edges?.length) return false;
      const requestID = deps.createId();
      // Sets the status to 'ready', so a later `fetchInitial` returns without a request.
      commitFirstPage(key, page, requestID);
      void addRecaps(session);
      void addSeatedEdge(session);
      const about = { requestID, limit: DEFAULT_PAGE_SIZE, isPagination: false } as const;
      // Records a request and its response together, so a seeded page leaves the same pair of
      // records as a loaded one.
      track(key, { ...about, phase: 'request' });
      track(key, { ...about, phase: 'response', status: 'success' });
      return true;
    },
  };
}
