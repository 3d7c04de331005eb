import { useQuery } from '@apollo/client/react';
import { useState } from 'react';
import { clock, useDeadline, useLastKnown, usePlatformOrNull } from '#app/platform';
import { usePushedFact, userDropEvents } from '#app/pubsub';
import { BADGE_COLLECTION_EARNED_REWARDS_QUERY, PARTNER_OWNED_BADGES_QUERY } from '../data';
import { type CollectionBadge, earnedCollectionIDsFromInventory, ownedCollectionIDs } from '../model';

/** How long after the last push the inventory is read once more, because it can lag behind. */
const SECOND_REFETCH_MS = 3000;

/** Which of the collection's badges the viewer has earned or owns. Follows the viewer's drop events. */
export function usePartnerBadgeCollection(userId: string | undefined, badges: readonly CollectionBadge[]) {
  const flags = usePlatformOrNull()?.flags;
  const rewards = useQuery(BADGE_COLLECTION_EARNED_REWARDS_QUERY, { fetchPolicy: 'cache-and-network' });
  const { data: badgeData } = useQuery(PARTNER_OWNED_BADGES_QUERY, { fetchPolicy: 'cache-and-network' });

  const [refetchAt, setRefetchAt] = useState<number | null>(null);
  const reread = usePushedFact(userDropEvents(userId), {
    fold(_message, reread) {
      reread();
      setRefetchAt(clock().now() + SECOND_REFETCH_MS);
    },
    query: rewards,
    newStreamOf: null,
  });
  useDeadline(refetchAt, reread);

  // A failed refetch must not take earned badges away.
  const earned = useLastKnown('rewards', rewards.data);
  const owned = useLastKnown('badges', badgeData);
  const nodes = earned?.currentUser?.inventory?.earnedDropRewards?.edges?.flatMap((edge) => edge?.node ?? []);
  const earnedBadgeIDs = new Set([
    ...earnedCollectionIDsFromInventory(nodes, new Set(badges.map(({ id }) => id)), flags),
    ...ownedCollectionIDs(owned?.currentUser?.availableBadges, badges),
  ]);
  return { earnedBadgeIDs, loading: !earned || !owned };
}
