/*
 * Polls a channel's moderators and sorts them into active and inactive ones. The query's cached
 * answer is the single source: `groupModerators` derives the lists from its edges, and the local
 * edits rewrite those edges, which makes the hook render again. The edits send nothing to the
 * server. Callers get the lists, the state of the query and the functions in one memoized object.
 */
import { useQuery } from '@apollo/client/react';
import { useCallback, useMemo } from 'react';
import { ALLOWS_FAILED_ENTRIES, type DocumentType, graphql } from '#app/graphql';
import { clock } from '#app/platform';
import { formatDisplayNameWithLogin, useIsPageLoaded } from '#web/platform';

/**
 * Two minutes, which is also the longest that a local edit normally lasts before a poll replaces
 * it.
 */
const POLL_MS = 120_000;

const MODS_QUERY = graphql(`
  query PortalActiveMods($login: String!, $cursor: Cursor) {
    user(login: $login) {
      id
      mods(first: 20, after: $cursor) {
        edges {
          __typename
          cursor
          grantedAt
          isActive
          node {
            __typename
            id
            login
            displayName
            profileImageURL(width: 70)
            displayBadges {
              id
              title
              imageURL(size: DOUBLE)
            }
          }
        }
        pageInfo {
          hasNextPage
        }
      }
    }
  }
`);

type ModsAnswer = DocumentType<typeof MODS_QUERY>;
/**
 * The answer can be null at each of these levels, so the types strip null step by step to reach
 * the edges and their users.
 */
type ModEdges = NonNullable<NonNullable<NonNullable<ModsAnswer['user']>['mods']>['edges']>;
type ModUser = NonNullable<NonNullable<ModEdges[number]>['node']>;

export interface Moderator {
  userID: string;
  login: string;
  displayName: string;
  profileImageURL: string | null;
  grantedAt: string | null;
  badges: NonNullable<ModUser['displayBadges']>;
}

/**
 * Only the id and login are required; `newEdge` turns the absent fields into null.
 */
interface NewModerator {
  id: string;
  login: string;
  displayName?: string | null;
  profileImageURL?: string | null;
}

export interface ActiveMods {
  mods: Moderator[];
  activeMods: Moderator[];
  inactiveMods: Moderator[];
  /**
   * True also while the query is held back until the page has loaded, but false during a poll when
   * there is data to show.
   */
  loading: boolean;
  hasFailed: boolean;
  hasNextPage: boolean;
  loadMore(): Promise<unknown>;
  /** Removes a moderator from the cached list only, until the next poll. `addMod` adds one in the same way. */
  removeMod(userID: string): void;
  addMod(user: NewModerator): void;
}

export interface ActiveModsOptions {
  channelLogin: string;
  deferToAfterPageload?: boolean;
}

/**
 * Builds the three lists in one pass and keeps the order of the edges. Each moderator is the same
 * object in `mods` and in one of the other two lists.
 */
function groupModerators(edges: ModEdges) {
  const groups: Pick<ActiveMods, 'mods' | 'activeMods' | 'inactiveMods'> = {
    mods: [],
    activeMods: [],
    inactiveMods: [],
  };
  // Somebody who was added in front can arrive again with a later page.
  const seen = new Set<string>();
  for (const edge of edges) {
    // Entries that are null or have no user are skipped. For a repeated id the first edge wins, so
    // an edge added in front decides the position and the active state.
    if (!edge?.node || seen.has(edge.node.id)) continue;
    const { id, login, displayName, profileImageURL, displayBadges } = edge.node;
    const moderator = {
      userID: id,
      login: login ?? '',
      displayName: formatDisplayNameWithLogin(login, displayName, true),
      profileImageURL,
      grantedAt: edge.grantedAt,
      badges: displayBadges?.filter(Boolean) ?? [],
    };
    seen.add(id);
    groups.mods.push(moderator);
    groups[edge.isActive ? 'activeMods' : 'inactiveMods'].push(moderator);
  }
  return groups;
}

/**
 * Builds an edge with the fields that the query selects, as if the server had sent it. It is
 * marked active and granted now, so an added moderator appears in `activeMods` at once.
 */
const newEdge = ({ id, login, displayName, profileImageURL }: NewModerator): ModEdges[number] => ({
  __typename: 'ModEdge',
  isActive: true,
  cursor: '',
  grantedAt: new Date(clock().now()).toISOString(),
  node: {
    __typename: 'User',
    id,
    login,
    displayName: displayName ?? null,
    profileImageURL: profileImageURL ?? null,
    // A missing field would leave the cached answer incomplete.
    displayBadges: null,
  },
});

/** A channel's moderators, and who of them is active. Each poll replaces the list with its first page. */
export function useActiveMods({
  channelLogin: login,
  deferToAfterPageload = false,
}: ActiveModsOptions): ActiveMods {
  // Without the deferral the query starts at once; with it, the query is skipped until the page
  // has loaded.
  const isEnabled = useIsPageLoaded() || !deferToAfterPageload;
  const { data, loading, error, fetchMore, client } = useQuery(MODS_QUERY, {
    variables: { login },
    skip: !isEnabled,
    pollInterval: POLL_MS,
    context: ALLOWS_FAILED_ENTRIES,
  });
  const edges = data?.user?.mods?.edges;
  const hasNextPage = data?.user?.mods?.pageInfo?.hasNextPage ?? false;
  // The cursor comes from the last edge, so putting a moderator in front of others doesn't change
  // where the next page starts.
  const cursor = edges?.at(-1)?.cursor;

  const loadMore = useCallback(async () => {
    // Without a next page or a cursor this resolves at once and requests nothing. A failed request
    // rejects to the caller.
    if (hasNextPage && cursor) await fetchMore({ variables: { login, cursor } });
  }, [hasNextPage, cursor, fetchMore, login]);

  // Memoized by client and login, so that both functions keep their identity while the list
  // changes.
  const edits = useMemo(() => {
    const editEdges = (change: (edges: ModEdges) => ModEdges) =>
      void client.cache.updateQuery({ query: MODS_QUERY, variables: { login } }, (answer) => {
        const user = answer?.user;
        // Returning undefined leaves the cache untouched, so an edit made before the first answer
        // has no effect.
        if (!user?.mods) return undefined;
        // Cached data must not be changed in place, so each level down to the edges is copied.
        // `pageInfo` stays as it was, and so does `hasNextPage`.
        return { ...answer, user: { ...user, mods: { ...user.mods, edges: change(user.mods.edges ?? []) } } };
      });
    return {
      // An edge without a user stays in the list, since its undefined id equals no user id.
      removeMod: (userID: string) => editEdges((all) => all.filter((edge) => edge?.node?.id !== userID)),
      addMod: (user: NewModerator) => editEdges((all) => [newEdge(user), ...all]),
    };
  }, [client, login]);

  const groups = useMemo(() => groupModerators(edges ?? []), [edges]);
  const hasFailed = error !== undefined;
  // A poll counts as loading too, and must not replace a list that is on screen.
  const isLoading = !isEnabled || (loading && !data);
  // The object keeps its identity until one of its parts changes, which spares the consumers of
  // `ActiveModsContext` needless renders.
  return useMemo(
    () => ({ ...groups, ...edits, loading: isLoading, hasFailed, hasNextPage, loadMore }),
    [groups, edits, isLoading, hasFailed, hasNextPage, loadMore],
  );
}
