import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { graphql } from '#app/graphql';
import { useAfterFirstFrame, useChannel } from '#app/theatre-session';

const SUBSCRIBER_CONTEXT_QUERY = graphql(`
  query TheatreSubscriberContext($channelID: ID!) {
    currentUser { id hasAurix }
    user(id: $channelID) {
      id
      self { subscriptionTenure(tenureMethod: CUMULATIVE) { months } }
    }
  }
`);

/** The viewer's subscription history, for the support buttons' analytics. A field is absent until it has loaded. */
export function useSubscriberContext() {
  const { id: channelID = '', viewer } = useChannel();
  const skip = !useAfterFirstFrame() || !channelID || !viewer.isLoggedIn;
  const { data } = useQuery(SUBSCRIBER_CONTEXT_QUERY, { variables: { channelID }, skip });
  const cumulativeTenureMonths = data?.user?.self?.subscriptionTenure?.months ?? undefined;
  const hasAurix = data?.currentUser?.hasAurix ?? undefined;
  return useMemo(() => ({ cumulativeTenureMonths, hasAurix }), [cumulativeTenureMonths, hasAurix]);
}
