import {
  type ClipContent,
  DEFAULT_PAGE_SIZE,
  type FeedAdAttributes,
  type FeedEdge,
  type FeedItemsPage,
  type FeedNode,
  getContentId,
  isKnownItem,
  type RecapCard,
  type StreamContent,
  type SubfeedFilter,
} from '../model';

export type FeedStoreTab = 'live' | 'clips';

/** Identifies the pending request. A session with another marker, or none, ignores the response. */
export interface FeedRequestMarker {
  generation: number;
  requestID: string;
}

/** An edge that the feed makes itself, with its place in the list. */
export interface SeatedEdge {
  edge: FeedEdge;
  slot: number;
}

/** What one tab has loaded under one filter. */
export interface FeedSession {
  readonly key: string;
  readonly feedLocation: 'LIVE' | 'CLIPS';
  readonly subfeedFilter: SubfeedFilter | null;
  clientSessionID: string;
  backendSessionID: string | null;
  requestID: string;
  adAttributes: FeedAdAttributes;
  /** All loaded edges. */
  edges: readonly FeedEdge[];
  /** The rows to show. */
  filteredEdges: readonly FeedEdge[];
  /** The clip that a link or a shelf opened, placed first. */
  injectedClipContentId: string | null;
  referralItemTrackingId: string | null;
  referralDiscoverySurface: string | null;
  recapCards: readonly RecapCard[];
  seatedEdge: SeatedEdge | null;
  fallbackCursor: string | null;
  recommendedLimit: number | null;
  backendEndOfContent: boolean;
  /** Whether the store has ended the feed itself, after pages that brought nothing new. */
  localEndOfContent: boolean;
  emptyPageCount: number;
  /** Pages in a row that brought no row to show. */
  rowlessPageCount: number;
  watchBehavior: FeedItemsPage['watchBehavior'];
  currentIndex: number;
  requestIdByContentId: Map<string, string>;
  watchStateByContentId: Map<string, unknown>;
  initialStatus: 'idle' | 'loading' | 'ready' | 'error';
  paginationStatus: 'idle' | 'loading' | 'error';
  refreshing: boolean;
  generation: number;
  initialRequest: FeedRequestMarker | null;
  moreRequest: FeedRequestMarker | null;
  lastFetchedAt: number;
}

export const EMPTY_EDGES: readonly FeedEdge[] = Object.freeze([]);
export const EMPTY_RECAP_CARDS: readonly RecapCard[] = Object.freeze([]);

export function feedKey(tab: FeedStoreTab, filter?: SubfeedFilter | null): string {
  if (!filter) return `${tab}:all`;
  return filter.type === 'category'
    ? `${tab}:category:${filter.categoryID}`
    : `${tab}:collection:${filter.collectionID}`;
}

export const tabOfKey = (key: string): FeedStoreTab => (key.startsWith('clips:') ? 'clips' : 'live');

const FREE_SCROLL_PAGE_SIZE = 10;
const FREE_SCROLL_INITIAL_PAGE_SIZE = 5;

export const initialLimit = ({ feedLocation, recommendedLimit }: FeedSession): number =>
  feedLocation === 'LIVE' ? FREE_SCROLL_INITIAL_PAGE_SIZE : (recommendedLimit ?? DEFAULT_PAGE_SIZE);

export function nextPageLimit({ feedLocation, recommendedLimit, edges }: FeedSession): number {
  const recommended = recommendedLimit ?? DEFAULT_PAGE_SIZE;
  if (feedLocation !== 'LIVE') return recommended;
  return edges.length <= FREE_SCROLL_INITIAL_PAGE_SIZE
    ? FREE_SCROLL_INITIAL_PAGE_SIZE
    : Math.max(FREE_SCROLL_PAGE_SIZE, recommended);
}

export const sessionIsEndOfContent = (session: FeedSession): boolean =>
  session.backendEndOfContent || session.localEndOfContent;

export const sessionHasMore = (session: FeedSession): boolean => !sessionIsEndOfContent(session);

/** The id under which the session's requests are reported. */
export const sessionId = ({ backendSessionID, clientSessionID }: FeedSession): string =>
  backendSessionID ?? clientSessionID;

/** The slug of the clip that a link has put at the head of the session, while it is still there. */
export function linkedClipSlug(session: FeedSession | undefined): string | null {
  const head = session?.filteredEdges[0];
  if (head?.node?.__typename !== 'FeedClip' || getContentId(head) !== session?.injectedClipContentId)
    return null;
  return head.node.content?.slug ?? null;
}

/** The row index of an edge that has a fixed slot; null while the list is too short. */
export const seatedEdgeRowIndex = (edges: readonly FeedEdge[], slot: number): number | null =>
  edges.length >= slot ? slot : null;

/** The id by which an item is hidden, and listed in debug summaries. */
export function itemIdOf(node: FeedNode | null | undefined): string | null {
  if (!node || node.__typename === 'FeedShelf' || node.__typename === 'FeedRecap') return null;
  return (node.__typename === 'FeedAd' ? node.id : node.content?.id) ?? null;
}

/** Hides all that a channel has made, in place of one item's id. */
export const hiddenChannelId = (channelId: string): string => `channel:${channelId}`;

export interface FeedFilters {
  blockedUserIds: ReadonlySet<string>;
  /** Ids of single items, and those of `hiddenChannelId`. */
  hiddenItemIds: ReadonlySet<string>;
  removedAdIds: ReadonlySet<string>;
}

function makerOf(node: { __typename?: string; content?: unknown }): string | undefined {
  const { broadcaster, owner } = (node.content ?? {}) as Record<string, { id?: string } | null | undefined>;
  return broadcaster?.id ?? owner?.id;
}

/** The ids under which an item can be hidden: its own, and its channel's. */
export const hidingIdsOf = (node: FeedNode): string[] => [
  itemIdOf(node) ?? '',
  hiddenChannelId(makerOf(node) ?? ''),
];

const namesBlocked = ({ explanation }: FeedEdge, blockedUserIds: ReadonlySet<string>): boolean =>
  blockedUserIds.has(explanation?.subject?.id ?? '') ||
  (explanation?.lines ?? []).some(({ tokens }) =>
    tokens?.some((token) => token?.__typename === 'User' && blockedUserIds.has(token.id)),
  );

/** Leaves blocked people out of a card's guests. */
function withoutBlockedGuests<Node extends { __typename?: string; content?: unknown }>(
  node: Node,
  blockedUserIds: ReadonlySet<string>,
): Node {
  const content = (node.content ?? {}) as Partial<StreamContent & ClipContent>;
  const isWelcome = (guest: { id: string }) => !blockedUserIds.has(guest.id);
  const { stagemateGuests, broadcaster } = content;
  if (stagemateGuests && !stagemateGuests.every(isWelcome))
    return { ...node, content: { ...content, stagemateGuests: stagemateGuests.filter(isWelcome) } };
  const collaboration = broadcaster?.channel?.collaboration;
  const collaborators = collaboration?.collaborators?.filter(
    (entry) => !entry?.user || isWelcome(entry.user),
  );
  if (collaborators?.length === collaboration?.collaborators?.length) return node;
  const channel = { ...broadcaster?.channel, collaboration: { ...collaboration, collaborators } };
  return { ...node, content: { ...content, broadcaster: { ...broadcaster, channel } } };
}

/** The edge as it may be shown, or null. */
function toVisible(
  edge: FeedEdge,
  { blockedUserIds, hiddenItemIds, removedAdIds }: FeedFilters,
  hasRecaps: boolean,
): FeedEdge | null {
  const { node } = edge;
  if (!node || !isKnownItem(edge)) return null;
  const itemId = itemIdOf(node);
  if (itemId !== null && hiddenItemIds.has(itemId)) return null;
  const isWanted = (item: Parameters<typeof makerOf>[0]) => {
    const maker = makerOf(item) ?? '';
    const { id = '' } = (item.content ?? {}) as { id?: string };
    return !blockedUserIds.has(maker) && !hiddenItemIds.has(hiddenChannelId(maker)) && !hiddenItemIds.has(id);
  };
  switch (node.__typename) {
    case 'FeedAd':
      return removedAdIds.has(node.id) ? null : edge;
    case 'FeedRecap':
      return hasRecaps ? edge : null;
    case 'FeedShelf': {
      // The shelf's heading would name somebody whom the viewer has blocked.
      if (namesBlocked(edge, blockedUserIds)) return null;
      const items = node.items ?? [];
      const allowed = items.filter(isWanted).map((item) => withoutBlockedGuests(item, blockedUserIds));
      if (allowed.length === 0) return null;
      const isWhole =
        allowed.length === items.length && allowed.every((item, index) => item === items[index]);
      return isWhole ? edge : { ...edge, node: { ...node, items: allowed } };
    }
    // Such a stream would render nothing, yet could become the active card.
    case 'FeedStream':
      if (!node.content?.broadcaster) return null;
  }
  if (!node.content || !isWanted(node)) return null;
  const shown = withoutBlockedGuests(node, blockedUserIds);
  const explanation = namesBlocked(edge, blockedUserIds) ? null : edge.explanation;
  return shown === node && explanation === edge.explanation ? edge : { ...edge, node: shown, explanation };
}

/** Computes the rows, keeping the same array when nothing changed. */
export function withFilteredEdges(session: FeedSession, filters: FeedFilters): FeedSession {
  const hasRecaps = session.recapCards.some(({ creatorId }) => !filters.blockedUserIds.has(creatorId));
  const rows = session.edges.flatMap((edge) => toVisible(edge, filters, hasRecaps) ?? []);
  const seat = session.seatedEdge;
  if (seat && toVisible(seat.edge, filters, hasRecaps)) {
    const index = seatedEdgeRowIndex(rows, seat.slot);
    if (index !== null) rows.splice(index, 0, seat.edge);
  }
  const before = session.filteredEdges;
  const isSame = rows.length === before.length && rows.every((edge, index) => edge === before[index]);
  return isSame ? session : { ...session, filteredEdges: rows.length > 0 ? rows : EMPTY_EDGES };
}
