import { useApolloClient } from '@apollo/client/react';
import { rereadBought } from '#app/commerce/core';
import {
  GET_SUBSCRIPTION_PRICING_QUERY,
  pricingVariables,
  type SubscriptionChange,
  tierStringFromNumber,
} from '#app/commerce/subscriptions';
import { rereadIntoCache } from '#app/graphql';
import { useMaybeTheatreStoreApi } from '#app/theatre-session';

/** Returns `refetchSubscriptionState`, which reloads whatever a subscription changes. It works after unmount too. */
export function useSubscriptionRefetch(
  channelLogin: string,
  channelId: string | undefined,
  platform: string,
) {
  const client = useApolloClient();
  const store = useMaybeTheatreStoreApi();
  return ({ tier, purchasedWithAurix }: SubscriptionChange): void => {
    rereadBought(client);
    // The next panel opens from the cache, and would sell the same once more.
    rereadIntoCache(client, {
      query: GET_SUBSCRIPTION_PRICING_QUERY,
      variables: { ...pricingVariables(channelLogin), platform },
    });
    const purchase =
      tier && channelId
        ? { channelId, tier: tierStringFromNumber(tier), platform, purchasedWithAurix }
        : undefined;
    store?.getState().notifySubscriptionChanged(purchase);
  };
}
