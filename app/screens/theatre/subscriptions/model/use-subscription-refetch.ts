import { useApolloClient } from '@apollo/client/react';
import { usePurchaseAftermath } from '#app/commerce/core';
import { type SubscriptionChange, tierStringFromNumber } from '#app/commerce/subscriptions';
import { rereadQueries } from '#app/graphql';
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
    // The theatre shows a purchase as its own channel's. After unmount it may have moved on to another.
    const isTheatres = isMounted() && theatreChannel.current === channelLogin;
    const purchase =
      tier && isTheatres ? { tier: tierStringFromNumber(tier), platform, purchasedWithAurix } : null;
    store?.getState().notifySubscriptionChanged(purchase);
  };
}
