import { useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import { withoutErroredPaths } from '#app/graphql';
import { noop } from '#app/platform';

/** The next page is requested when this many viewports of content remain. */
export const MOD_LOGS_LOAD_MORE_THRESHOLD = 0.6;

/** A scroll handler that requests the next page; `onEndReached` alone doesn't fire again after a failed page. */
export const createLoadMoreBackstop =
  (enabled: boolean, loadMore: () => void) =>
  ({
    nativeEvent: { contentSize, layoutMeasurement, contentOffset },
  }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const remaining = contentSize.height - layoutMeasurement.height - contentOffset.y;
    if (enabled && remaining <= layoutMeasurement.height * MOD_LOGS_LOAD_MORE_THRESHOLD) loadMore();
  };

interface Connection<Edge> {
  edges?: readonly Edge[] | null;
  pageInfo?: { hasNextPage?: boolean | null } | null;
}

/** A list of the mod logs: a connection, or an error in its place. */
type LogList<Edge> = Connection<Edge> | { code?: string | null } | null | undefined;

const NO_EDGES: readonly never[] = [];

export const edgesOf = <Edge>(list: LogList<Edge>): readonly Edge[] =>
  (list && 'edges' in list && list.edges) || NO_EDGES;

export const isConnection = <Edge>(list: LogList<Edge>): list is Connection<Edge> =>
  Boolean(list && 'edges' in list);

/** The cursor of a list's next page, or null at its end. */
export function nextCursorOf(list: LogList<{ cursor?: string | null }>): string | null {
  return (isConnection(list) && list.pageInfo?.hasNextPage && list.edges?.at(-1)?.cursor) || null;
}

/** Keeps the first edge of each node id. Edges whose node has none all stay. */
export function dedupeEdgesById<Edge extends { node?: object | null }>(edges: readonly Edge[]): Edge[] {
  const seen = new Set<unknown>();
  return edges.filter(({ node }) => {
    if (!node || !('id' in node)) return true;
    return !seen.has(node.id) && seen.add(node.id);
  });
}

type Answer<Field extends string> = {
  viewerCardModLogs?: Partial<Record<Field, LogList<{ node?: object | null }>>> | null;
};

/** The `updateQuery` of `fetchMore` for one list of the mod logs. An error or an empty page changes nothing. */
export const appendPage =
  <Field extends string>(field: Field) =>
  <Data extends Answer<Field>>(previous: Data, { fetchMoreResult }: { fetchMoreResult: Data }): Data => {
    const logs = withoutErroredPaths(fetchMoreResult)?.viewerCardModLogs;
    const page = logs?.[field];
    if (edgesOf(page).length === 0) return previous;
    const edges = dedupeEdgesById([...edgesOf(previous.viewerCardModLogs?.[field]), ...edgesOf(page)]);
    return { ...previous, viewerCardModLogs: { ...logs, [field]: { ...page, edges } } };
  };

/** Wraps the request for further pages: calls are ignored while one is in flight, and a failure is dropped. */
export function useLoadMore(hasMore: boolean, request: () => Promise<unknown>): () => void {
  const isInFlight = useRef(false);
  return () => {
    if (!hasMore || isInFlight.current) return;
    isInFlight.current = true;
    void request()
      .catch(noop)
      .finally(() => {
        isInFlight.current = false;
      });
  };
}
