import type { ApolloClient } from '@apollo/client';
import { UNBATCHED } from '#app/graphql';
import { noop } from '#app/platform';
import { NATIVE_CHANNEL_LIVE_QUERY } from '../channel-query';

/** Requests the channel's data while its theatre still renders. The theatre's own query joins this request. */
export function prefetchTheatreChannel(client: ApolloClient, login: string): void {
  client
    .query({
      query: NATIVE_CHANNEL_LIVE_QUERY,
      variables: { login },
      fetchPolicy: 'network-only',
      errorPolicy: 'all',
      context: UNBATCHED,
    })
    .catch(noop);
}
