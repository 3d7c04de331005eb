/*
 * Asks the server which of the named permissions the viewer holds in a channel, and returns one
 * boolean per name. The page store supplies the viewer's ID. The names become a sorted list that
 * feeds both the query variables and the returned record, so a name that got no answer still
 * appears in it, as false.
 */
import { useQuery } from '@apollo/client/react';
import { useCallback, useMemo } from 'react';
import { graphql } from '#app/graphql';
import type { ReadResult } from '#app/platform';
import { usePageStore } from '#web/platform';

const CHANNEL_PERMISSIONS_QUERY = graphql(`
  query PortalChannelPermissions($channelID: ID!, $userID: ID!, $permissions: [String!]!) {
    channel(id: $channelID) {
      id
      permissionResults(userID: $userID, permissions: $permissions) {
        permission
        hasPermission
      }
    }
  }
`);

/** Which of the named permissions the viewer holds in a channel. The owner holds all, without a query. */
export function useChannelPermissionResults<Name extends string>(
  channelID: string | null | undefined,
  names: readonly Name[],
): { permissions: Record<Name, boolean>; loading: boolean; refetch(): Promise<ReadResult> } {
  const userID = usePageStore((state) => state.currentUser?.id);
  const isOwner = Boolean(channelID) && channelID === userID;
  // Keyed by text, so that callers can pass a new array on every render.
  const key = [...new Set(names)].sort().join('|');
  // The text key keeps this array's identity stable: ['b', 'a', 'b'] and ['a', 'b'] both give
  // "a|b". A name must therefore not contain "|". Without the check, an empty key would split into
  // one empty name.
  const sortedNames = useMemo(() => (key ? key.split('|') : []), [key]);

  // A missing ID sets this flag, so the fallback IDs in the variables below are never sent.
  const skip = !channelID || !userID || isOwner || sortedNames.length === 0;
  const { data, loading, refetch } = useQuery(CHANNEL_PERMISSIONS_QUERY, {
    variables: { channelID: channelID ?? '', userID: userID ?? '', permissions: sortedNames },
    skip,
  });

  const results = skip ? undefined : data?.channel?.permissionResults;
  const permissions = useMemo(() => {
    // Covers a query that is loading or failed as well: without a result, a permission counts as
    // not held.
    const holds = (name: string) =>
      isOwner || (results?.find(({ permission }) => permission === name)?.hasPermission ?? false);
    return Object.fromEntries(sortedNames.map((name) => [name, holds(name)])) as Record<Name, boolean>;
  }, [sortedNames, isOwner, results]);

  // While the query is skipped, refetch resolves to an empty object and sends nothing.
  return {
    permissions,
    loading,
    refetch: useCallback(async () => (skip ? {} : refetch()), [skip, refetch]),
  };
}
