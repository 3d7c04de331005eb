import { type RefObject, useEffect, useMemo, useRef, useState } from 'react';
import { withoutErroredPaths } from '#app/graphql';
import { useFactRead, useLatestRef } from '#app/platform';
import { FOLLOWS_PAGE_SIZE, type FollowEdge, type FollowsPage, useFollowedOffline } from './query';

const MAX_FOLLOWS_PAGES = 10;

/** The results of reading all pages of follows. A parent holds them so that they outlive the section. */
export interface OfflineFollowsWalkState {
  allFollowsLoaded: boolean;
  setAllFollowsLoaded(isLoaded: boolean): void;
  /** The merged pages of the last completed load. */
  wholeEdges: FollowEdge[] | null;
  setWholeEdges(edges: FollowEdge[]): void;
  /** Whether the follows must be loaded again. */
  walkStale: boolean;
  setWalkStale(isStale: boolean): void;
  /** Whether the latest load of all pages has ended without a failed request. */
  succeeded: RefObject<boolean>;
}

export function useOfflineFollowsWalkState(): OfflineFollowsWalkState {
  const [allFollowsLoaded, setAllFollowsLoaded] = useState(false);
  const [wholeEdges, setWholeEdges] = useState<FollowEdge[] | null>(null);
  const [walkStale, setWalkStale] = useState(false);
  const succeeded = useRef(false);
  return useMemo(
    () => ({
      allFollowsLoaded,
      setAllFollowsLoaded,
      wholeEdges,
      setWholeEdges,
      walkStale,
      setWalkStale,
      succeeded,
    }),
    [allFollowsLoaded, wholeEdges, walkStale],
  );
}

function withEdges(page: FollowsPage, edges: FollowEdge[]): FollowsPage {
  const { user } = page;
  return user?.follows ? { ...page, user: { ...user, follows: { ...user.follows, edges } } } : page;
}

/** Merges pages. A channel keeps its first place, and edges without a channel are dropped. */
function mergeEdges(...pages: FollowsPage[]): FollowEdge[] {
  const merged = new Map<string, FollowEdge>();
  for (const edge of pages.flatMap(({ user }) => user?.follows?.edges ?? [])) {
    if (edge?.node?.id && !merged.has(edge.node.id)) merged.set(edge.node.id, edge);
  }
  return [...merged.values()];
}

interface WalkInputs {
  query: ReturnType<typeof useFollowedOffline>;
  state: OfflineFollowsWalkState;
}

function createWalker(inputs: Readonly<RefObject<WalkInputs>>) {
  let generation = 0;
  let isWalking = false;
  let isMounted = false;
  let latestWalk: Promise<void> | undefined;

  async function runWalk(firstPage: FollowsPage, isCurrent: () => boolean): Promise<void> {
    isWalking = true;
    let edges = firstPage.user?.follows?.edges ?? [];
    let follows = firstPage.user?.follows;
    // A walk starts in an effect; the first page renders before the next is requested.
    await Promise.resolve();
    for (let pages = 1; pages < MAX_FOLLOWS_PAGES && isCurrent(); pages++) {
      const { hasNextPage, endCursor } = follows?.pageInfo ?? {};
      if (!hasNextPage || !endCursor) break;
      const response = await inputs.current.query
        .fetchMore({
          variables: { first: FOLLOWS_PAGE_SIZE, after: endCursor },
          updateQuery(cached, { fetchMoreResult }) {
            // Despite its type, the result is missing after a failed request.
            if (!isCurrent() || !fetchMoreResult) return cached;
            const page = withoutErroredPaths(fetchMoreResult);
            if (!page.user?.follows) return cached;
            edges = mergeEdges(cached, page);
            return withEdges(page, edges);
          },
          errorPolicy: 'all',
        })
        .catch(() => null);
      follows = response?.data?.user?.follows;
    }
    if (!isCurrent()) return;
    isWalking = false;
    const { state } = inputs.current;
    state.succeeded.current = !!follows;
    state.setWholeEdges(edges);
    state.setAllFollowsLoaded(true);
  }

  /** Loads all pages. Resolves when the newest load has ended, which may be a later one than this. */
  async function startWalk(firstPage: FollowsPage): Promise<void> {
    const startedIn = ++generation;
    latestWalk = runWalk(firstPage, () => isMounted && startedIn === generation);
    let awaited: Promise<void> | undefined;
    while (awaited !== latestWalk) {
      awaited = latestWalk;
      await awaited;
    }
  }

  return {
    startUnlessWalking(firstPage: FollowsPage): void {
      if (!isWalking) void startWalk(firstPage);
    },
    /** Reads all pages again. A failure keeps the previous results. */
    async refresh(): Promise<void> {
      const { query, state } = inputs.current;
      state.succeeded.current = false;
      const response = await query.refetch().catch(() => null);
      if (response?.data) await startWalk(response.data);
    },
    mount() {
      isMounted = true;
      return () => {
        isMounted = false;
      };
    },
  };
}

/** The viewer's follows: the first page at once, then up to ten pages, read one after another. */
export function useOfflineFollowsPages(enabled: boolean, walkState?: OfflineFollowsWalkState) {
  const ownState = useOfflineFollowsWalkState();
  const state = walkState ?? ownState;
  const query = useFollowedOffline(enabled);
  const inputs = useLatestRef({ query, state });
  const [walker] = useState(() => createWalker(inputs));
  useEffect(walker.mount, []);

  const { data, loading, error } = query;
  const { allFollowsLoaded, wholeEdges, walkStale, setWalkStale } = state;
  const read = useFactRead(async () => {
    await walker.refresh();
    return { error: !state.succeeded.current };
  });
  useEffect(() => {
    if (!loading && data && !allFollowsLoaded) walker.startUnlessWalking(data);
  }, [walker, loading, data, allFollowsLoaded]);
  useEffect(() => {
    if (!enabled || !walkStale) return;
    setWalkStale(false);
    read.start();
  }, [read, enabled, walkStale, setWalkStale]);

  return {
    data: useMemo(() => (data && wholeEdges ? withEdges(data, wholeEdges) : data), [data, wholeEdges]),
    allFollowsLoaded: allFollowsLoaded || (!!error && !data),
    refresh: enabled ? walker.refresh : undefined,
  };
}
