/*
 * Queries a channel's stream and derives the live state from the answer, asking again when a
 * pushed message reports a start or an end.
 */
import { useQuery } from '@apollo/client/react';
import { graphql } from '#app/graphql';
import { videoPlayback } from '#app/pubsub/topics';
import { usePushedFact } from '#web/platform';

const LIVE_STATUS_QUERY = graphql(`
  query PortalChannelLiveStatus($login: String!) {
    user(login: $login) {
      id
      stream { id createdAt }
    }
  }
`);

/** Whether a channel is live, and since when in epoch milliseconds. Follows the stream's start and end. */
export function useLiveStatus(channelLogin: string | null | undefined) {
  const query = useQuery(LIVE_STATUS_QUERY, {
    variables: { login: channelLogin ?? '' },
    skip: !channelLogin,
  });
  const { data } = query;
  usePushedFact({
    topic: videoPlayback(data?.user?.id).topic,
    // The message itself doesn't change the state. It triggers a reread, so the query's data stays
    // the single source.
    fold({ type }, reread) {
      if (type === 'stream-up' || type === 'stream-down') reread();
    },
    query,
  });
  const stream = data?.user?.stream;
  // A stream without `createdAt` is live with a null `liveSince`, so callers must check the two
  // separately.
  return { isLive: Boolean(stream), liveSince: stream?.createdAt ? Date.parse(stream.createdAt) : null };
}
