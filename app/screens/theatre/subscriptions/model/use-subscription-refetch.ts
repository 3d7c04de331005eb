import { useApolloClient } from '@apollo/client/react';
import {
  GET_SUBSCRIPTION_PRICING_QUERY,
  pricingVariables,
  type SubscriptionChange,
  tierStringFromNumber,
} from '#app/commerce/subscriptions';
import { rereadIntoCache, rereadQueries } from '#app/graphql';
import { useMaybeTheatreStoreApi } from '#app/theatre-session';

const QUERIES = [
  'GetSubscriptionPricing',
  'OrvaneAccountConnectionQuery',
  'NativeChannelLiveQuery',
  'ChatEmoteSets',
  'ChatSelfBadges',
  'ChannelProfileShell',
  'ModViewChannel',
];

/** Returns `refetchSubscriptionState`, which reloads whatever a subscription changes. It works after unmount too. */
export function useSubscriptionRefetch(
  channelLogin: string,
  channelId: string | undefined,
  platform: string,
) {
  const client = useApolloClient();
  const store = useMaybeTheatreStoreApi();
  return ({ tier, purchasedWithAurix }: SubscriptionChange): void => {
    rereadQueries(client, QUERIES);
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
