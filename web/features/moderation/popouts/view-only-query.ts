/*
 * Asks in one request whether a moderation session is view-only and who the channel is. The token
 * decides both how the session is identified and whether the viewer's own moderator status is
 * requested.
 */
import { useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';

const VIEW_ONLY_CHANNEL_QUERY = graphql(`
  query PortalViewOnlyChannel(
    $channelLogin: String!
    $sessionOptions: ModViewSessionOptions!
    $isAuthenticatedRequest: Boolean!
  ) {
    modViewSession(options: $sessionOptions) {
      isViewOnly
      channel {
        id
      }
    }
    user(login: $channelLogin) {
      id
      displayName
      self @include(if: $isAuthenticatedRequest) {
        isModerator
      }
    }
  }
`);

/** Reads a channel's moderation session, with a view-only token in place of the viewer's own rights if one is given. */
export function useViewOnlyTokenQuery(
  channelLogin: string | null | undefined,
  viewOnlyToken?: string | null,
  preferCache = false,
) {
  // The session is named by token or by login, not both. With a token, `self` is left out of the
  // query.
  const variables = {
    channelLogin: channelLogin ?? '',
    sessionOptions: viewOnlyToken ? { viewOnlyToken } : { channelLogin },
    isAuthenticatedRequest: !viewOnlyToken,
  };
  // The empty login above is not sent, because the query is skipped without a channel.
  const { data, loading, refetch } = useQuery(VIEW_ONLY_CHANNEL_QUERY, {
    variables,
    skip: !channelLogin,
    fetchPolicy: preferCache ? 'cache-first' : 'network-only',
  });
  return { data, loading, variables, refetch };
}
