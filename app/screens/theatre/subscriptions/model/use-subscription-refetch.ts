import { useApolloClient } from '@apollo/client/react';
import { usePurchaseAftermath } from '#app/commerce/core';
import {
  GET_SUBSCRIPTION_PRICING_QUERY,
  pricingVariables,
  type SubscriptionChange,
  tierStringFromNumber,
} from '#app/commerce/subscriptions';
import { rereadIntoCache, rereadQueries } from '#app/graphql';
import { useLatestRef } from '#app/platform';
import { useChannel, useMaybeTheatreStoreApi } from '#app/theatre-session';

const QUERIES = [
  'GetSubscriptionPricing',
  'NativeChannelLiveQuery',
  'ChatEmoteSets',
  'ChatSelfBadges',
  'ChannelProfileShell',
  'ModViewChannel',
];

/** Returns `refetchSubscriptionState`, which reloads whatever a subscription changes. It works after unmount too. */
export function useSubscriptionRefetch(channelLogin: string, platform: string) {
  const client = useApolloClient();
  const store = useMaybeTheatreStoreApi();
  const theatreChannel = useLatestRef(useChannel().login);
  const isMounted = usePurchaseAftermath().isMounted;
  return ({ tier, purchasedWithAurix }: SubscriptionChange): void => {
    rereadQueries(client, QUERIES);
    // The next panel opens from the cache, and would sell the same once more.
    rereadIntoCache(client, {
      query: GET_SUBSCRIPTION_PRICING_QUERY,
      variables: { ...pricingVariables(channelLogin), platform },
    });
    // The theatre shows a purchase as its own channel's. After unmount it may have moved on to another.
    const isTheatres = isMounted() && theatreChannel.current === channelLogin;
    const theatre = store?.getState();
    theatre?.notifySubscriptionChanged(
      tier && isTheatres
        ? { tier: tierStringFromNumber(tier), platform, purchasedWithAurix }
        : theatre.optimisticSubscriptionPurchase,
    );
  };
}
