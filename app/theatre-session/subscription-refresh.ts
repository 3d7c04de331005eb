import { useApolloClient } from '@apollo/client/react';
import { useEffect, useRef, useState } from 'react';
import { refetchMounted } from '#app/graphql';
import { clock, noop, useFactRead, type ViewerId } from '#app/platform';
import { eventsOf, GIFT_SPREAD_MS, usePubsubTopicOptional, userSubscribe } from '#app/pubsub';
import { useMaybeTheatreSelector, useMaybeTheatreStoreApi } from './store';

/** When to refetch after a purchase, which the service takes a moment to register. */
const DELAYS_MS = [1000, 2500];
const QUERIES = ['NativeChannelLiveQuery', 'ChatSelfBadges'];

/**
 * After a subscription purchase, or a gift to the viewer, refetches the affected queries and then clears the
 * optimistic state.
 */
export function usePostPurchaseSubscriptionRefresh(viewerId: ViewerId): void {
  const client = useApolloClient();
  const store = useMaybeTheatreStoreApi();
  const seq = useMaybeTheatreSelector((state) => state.subscriptionRefreshSeq, 0);
  const clear = useMaybeTheatreSelector((state) => state.clearOptimisticSubscriptionPurchase, noop);
  const [seqAtMount] = useState(seq);
  const isLastRefetch = useRef(false);
  const read = useFactRead(
    () => refetchMounted(client, QUERIES),
    () => {
      if (isLastRefetch.current) clear();
    },
  );
  // After a gap, the readers of these queries refetch them anyway.
  usePubsubTopicOptional(eventsOf(userSubscribe(viewerId)), () => {
    const theatre = store?.getState();
    if (theatre?.optimisticSubscriptionPurchase) return theatre.notifySubscriptionChanged();
    read.overtake();
    read.startSoon(GIFT_SPREAD_MS);
  });
  useEffect(() => {
    if (seq === seqAtMount) return;
    isLastRefetch.current = false;
    const timers = DELAYS_MS.map((delay, index) =>
      clock().setTimeout(() => {
        isLastRefetch.current = index === DELAYS_MS.length - 1;
        read.overtake();
        read.start();
      }, delay),
    );
    return () => {
      read.stop();
      for (const timer of timers) clock().clearTimeout(timer);
    };
  }, [seq, seqAtMount, read]);
}
