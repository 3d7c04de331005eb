import type { ApolloClient } from '@apollo/client';
import { type DocumentType, graphql, queryAnew } from '#app/graphql';
import { createDraftStore, toPhoneTime } from '#app/platform';
import type { UnbanRequestUpdate } from '#app/pubsub';

export const LAST_UNBAN_REQUEST_QUERY = graphql(`
  query LastUnbanRequest($channelID: ID!) {
    channel(id: $channelID) {
      id
      self {
        id
        canRequestUnban
        lastUnbanRequest {
          id
          status
          createdAt
          resolverMessage
        }
      }
      unbanRequestsSettings {
        cooldownMinutes
        isEnabled
      }
    }
  }
`);

/** What viewers have written into an unban request, until it is sent or the ban is over, by the channel's id. */
export const useUnbanReasons = createDraftStore('');

export type UnbanRequestState = ReturnType<typeof selectUnbanRequestState>;

/** Where the viewer's appeal stands. A request from before the ban belongs to an earlier one. */
export function selectUnbanRequestState(
  { channel }: DocumentType<typeof LAST_UNBAN_REQUEST_QUERY>,
  bannedAtMs: number | null,
) {
  const last = channel?.self?.lastUnbanRequest ?? null;
  const cooldownMinutes = channel?.unbanRequestsSettings?.cooldownMinutes ?? null;
  return {
    lastUnbanRequest: last,
    canRequestUnban: channel?.self?.canRequestUnban ?? false,
    hasUnapprovedUnbanRequest:
      bannedAtMs !== null &&
      (last?.status === 'PENDING' || last?.status === 'DENIED') &&
      bannedAtMs < Date.parse(last.createdAt ?? ''),
    unbanRequestsEnabled: channel?.unbanRequestsSettings?.isEnabled ?? null,
    cooldownEndsAtMs:
      bannedAtMs !== null && cooldownMinutes !== null
        ? toPhoneTime(bannedAtMs) + cooldownMinutes * 60_000
        : null,
  };
}

type UnbanRequest = NonNullable<
  NonNullable<
    NonNullable<DocumentType<typeof LAST_UNBAN_REQUEST_QUERY>['channel']>['self']
  >['lastUnbanRequest']
>;

/** Replaces the viewer's last request in the cache, unless `replace` returns undefined. */
function replaceLastRequest(
  { cache }: ApolloClient,
  channelID: string,
  replace: (last: UnbanRequest | null) => UnbanRequest | undefined,
): void {
  cache.updateQuery({ query: LAST_UNBAN_REQUEST_QUERY, variables: { channelID } }, (cached) => {
    const channel = cached?.channel;
    const lastUnbanRequest = channel?.self && replace(channel.self.lastUnbanRequest);
    if (!channel?.self || !lastUnbanRequest) return undefined;
    return { ...cached, channel: { ...channel, self: { ...channel.self, lastUnbanRequest } } };
  });
}

/** Writes a moderator's decision into the cached request. */
export const foldUnbanRequestUpdate = (
  client: ApolloClient,
  channelID: string,
  { requestID, status, resolverMessage }: UnbanRequestUpdate,
): void =>
  replaceLastRequest(client, channelID, (last) =>
    last?.id === requestID ? { ...last, status, resolverMessage } : undefined,
  );

/** Writes a request into the cache that was just filed. For a moment, the service may answer without it. */
export const foldFiledUnbanRequest = (
  client: ApolloClient,
  channelID: string,
  filed: Omit<UnbanRequest, 'resolverMessage'>,
): void => replaceLastRequest(client, channelID, () => ({ ...filed, resolverMessage: null }));

/** Reads the viewer's last request into the cache. */
export const readLastUnbanRequest = (client: ApolloClient, channelID: string) =>
  queryAnew(client, { query: LAST_UNBAN_REQUEST_QUERY, variables: { channelID } });

/**
 * The request that ended a ban, with the moderator's note. One from before the ban belongs to an earlier one.
 */
export function selectApprovedUnbanRequest(
  answer: DocumentType<typeof LAST_UNBAN_REQUEST_QUERY> | undefined,
  bannedAtMs: number | null,
): { id: string; note: string | null } | null {
  const last = answer?.channel?.self?.lastUnbanRequest;
  if (!last || !['APPROVED', 'ACKNOWLEDGED'].includes(last.status ?? '')) return null;
  const isOlder = bannedAtMs !== null && Date.parse(last.createdAt ?? '') < bannedAtMs;
  return isOlder ? null : { id: last.id, note: last.resolverMessage ?? null };
}
