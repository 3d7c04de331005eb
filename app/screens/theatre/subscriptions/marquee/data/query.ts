/*
 * Holds the marquee's query and a hook that runs it ahead of time. The panel finds the result in
 * the Apollo cache if it asks with the same channel.
 */
import { getApolloContext } from '@apollo/client/react';
import type { ResultOf } from '@graphql-typed-document-node/core';
import { useContext, useEffect } from 'react';
import { graphql } from '#app/graphql';
import { noop } from '#app/platform';

export const GET_SUBSCRIPTION_BENEFITS_MARQUEE_QUERY = graphql(`
  query GetSubscriptionBenefitsMarquee($channelID: ID!) {
    user(id: $channelID) {
      id
      displayName
      profileImageURL(width: 300)
      primaryColorHex
      broadcastBadges {
        id
        setID
        version
        title
        image1x: imageURL(size: NORMAL)
        image2x: imageURL(size: DOUBLE)
        image4x: imageURL(size: QUADRUPLE)
        clickAction
        clickURL
      }
      subscriptionProducts {
        id
        tier
        hasGifs
        emotes {
          id
          token
        }
        emoteModifiers {
          code
        }
      }
    }
  }
`);

/**
 * Derived from the query, so a changed field shows up as a type error in the code that reads it.
 */
export type MarqueeResponse = ResultOf<typeof GET_SUBSCRIPTION_BENEFITS_MARQUEE_QUERY>;

/** Fills the cache, so that the support panel opens with its marquee. Errors are left to the panel. */
export function usePrefetchBenefitsMarquee(channelID: string | undefined, enabled = true): void {
  // Reads the context directly, because useApolloClient throws without a provider; here a missing
  // client just means no prefetch.
  const { client } = useContext(getApolloContext());
  useEffect(() => {
    if (!enabled || !channelID || !client) return;
    const query = GET_SUBSCRIPTION_BENEFITS_MARQUEE_QUERY;
    // With cache-first, a channel that is already cached costs no request.
    client.query({ query, variables: { channelID }, fetchPolicy: 'cache-first' }).catch(noop);
  }, [client, channelID, enabled]);
}
