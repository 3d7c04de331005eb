import { useCallback, useEffect, useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages, useSnackbar } from '#app/components';
import { useLatestRef } from '#app/platform';

export const CATEGORY_SPINNER_DELAY_MS = 1000;
export const CATEGORY_LIST_INITIAL_NUM_TO_RENDER = 8;
export const CATEGORY_LIST_MAX_TO_RENDER_PER_BATCH = 8;
export const CATEGORY_LIST_WINDOW_SIZE = 7;

const loadErrors = defineMessages({
  streams: {
    id: 'BrowseList.streamsFailed',
    defaultMessage: 'Error while loading streams. Please try again',
  },
  videos: { id: 'BrowseList.videosFailed', defaultMessage: 'Error while loading videos. Please try again' },
  clips: { id: 'BrowseList.clipsFailed', defaultMessage: 'Error while loading clips. Please try again' },
});

export const { clearFilters } = defineMessages({
  clearFilters: { id: 'BrowseList.clearFilters', defaultMessage: 'Clear filters' },
});

export interface CategoryKey {
  categorySlug?: string;
  categoryId?: string;
  categoryName?: string;
}

/** The one variable that names a category in a query: its slug, else its id, else its name. */
export function categoryGameVariables(key: CategoryKey): { slug?: string; id?: string; name?: string } {
  if (key.categorySlug) return { slug: key.categorySlug };
  return key.categoryId ? { id: key.categoryId } : { name: key.categoryName };
}

/** Why a first page didn't load: the error, or a response without the list. Each attempt gives a new object. */
export const firstPageFailure = (
  loading: boolean,
  hasList: boolean,
  error: unknown,
  data: unknown,
): unknown => (loading || hasList ? undefined : (error ?? data));

/** Calls `report` once for each new failure. */
export function useReportFirstPageFailure(failure: unknown, report: () => void): void {
  const latestReport = useLatestRef(report);
  useEffect(() => {
    if (failure) latestReport.current();
  }, [failure, latestReport]);
}

export function useCategoryLoadErrorSnackbar(kind: keyof typeof loadErrors): () => void {
  const { formatMessage } = useIntl();
  const { addSnackbar } = useSnackbar();
  return useCallback(
    () => void addSnackbar({ type: 'error', message: formatMessage(loadErrors[kind]) }),
    [addSnackbar, formatMessage, kind],
  );
}

/**
 * A stable load-more that drops calls while a page of the same list is loading. A call while `loadMore` is undefined, as
 * during a refresh, is made when `loadMore` is back, because a list reports only once that its end was reached. Null means
 * that the list has no more. `filterKey` names the list, if filters can replace it.
 */
export function useSingleFlightLoadMore(
  loadMore: (() => Promise<unknown>) | null | undefined,
  onError?: () => void,
  filterKey = '',
) {
  const latest = useLatestRef({ loadMore, onError, filterKey });
  const running = useRef(new Set<string>());
  const postponed = useRef<string>(undefined);
  const load = useCallback(() => {
    const { loadMore, filterKey } = latest.current;
    if (running.current.has(filterKey)) return;
    postponed.current = loadMore === undefined ? filterKey : undefined;
    if (!loadMore) return;
    running.current.add(filterKey);
    loadMore()
      .catch(() => latest.current.onError?.())
      .finally(() => running.current.delete(filterKey));
  }, [latest]);
  const canLoad = Boolean(loadMore);
  useEffect(() => {
    if (canLoad && postponed.current === filterKey) load();
  }, [canLoad, filterKey, load]);
  return load;
}

/** The props of a `PullToRefresh` that refetches a query. */
export function useRefreshControlState(refetch: () => Promise<unknown>, onError?: () => void) {
  const [refreshing, setRefreshing] = useState(false);
  const latest = useLatestRef({ refetch, onError });
  const onRefresh = useCallback(() => {
    setRefreshing(true);
    latest.current
      .refetch()
      .catch(() => latest.current.onError?.())
      .finally(() => setRefreshing(false));
  }, [latest]);
  return { refreshing, onRefresh };
}

/** The rows of a grid. Lists get them in place of `numColumns`: changing that on rotation means remounting the list. */
export const toRows = <Item>(items: readonly Item[], columns: number): Item[][] =>
  Array.from({ length: Math.ceil(items.length / columns) }, (_, row) =>
    items.slice(row * columns, (row + 1) * columns),
  );

type Edges<Edge> = readonly (Edge | null | undefined)[] | null | undefined;

/** A connection's nodes without repeats: an item can move to the next page between two requests. */
export function uniqueNodes<Node extends { id: string }>(edges: Edges<{ node?: Node | null }>): Node[] {
  const nodes = new Map<string, Node>();
  for (const edge of edges ?? [])
    if (edge?.node && !nodes.has(edge.node.id)) nodes.set(edge.node.id, edge.node);
  return [...nodes.values()];
}

export const lastEdgeCursor = (edges: Edges<{ cursor?: string | null }>): string | undefined =>
  edges?.findLast((edge) => edge?.cursor)?.cursor ?? undefined;

interface Page {
  edges?: Edges<{ cursor?: string | null }>;
  pageInfo?: { hasNextPage?: boolean | null } | null;
}

/** The cursor that requests a connection's next page; undefined at its end. */
export const nextPageCursor = (connection: Page | null | undefined): string | undefined =>
  connection?.pageInfo?.hasNextPage ? lastEdgeCursor(connection.edges) : undefined;

/** The most pages in a row to read past, because the viewer has blocked everybody in them. */
const MAX_EMPTY_PAGES = 5;

/**
 * Reads the page at `cursor`, and the next ones while they add no row: a list asks for more only once it has grown. Returns
 * the last page.
 */
export async function readPastEmptyPages<Connection extends Page>(
  cursor: string,
  readPage: (cursor: string) => Promise<Connection | null | undefined>,
  hasRows: (page: Connection) => boolean,
): Promise<Connection | null | undefined> {
  let next: string | undefined = cursor;
  let page: Connection | null | undefined;
  for (let count = 0; next && count < MAX_EMPTY_PAGES; count++) {
    page = await readPage(next);
    next = page && !hasRows(page) ? nextPageCursor(page) : undefined;
  }
  return page;
}

/** Loads on while a list has more pages but no row yet: such a list never tells that its end was reached. */
export function useLoadWhileEmpty(isEmpty: boolean, loadMore: () => void): void {
  useEffect(() => {
    if (isEmpty) loadMore();
  }, [isEmpty, loadMore]);
}
