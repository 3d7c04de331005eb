/*
 * Fetches the viewer's drop campaigns and flattens them into one ranked list of rewards. Each
 * unclaimed drop yields an item for each of its benefits, and these items share the drop's
 * progress. The list is sorted and then cut, while the count of items in progress is taken from
 * the uncut list.
 */
import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { allowsFailedFields, type DocumentType, graphql } from '#app/graphql';
import { useLastKnown } from '#app/platform';

const MAX_ITEMS = 20;

const CHANNEL_PROFILE_DROPS_QUERY = graphql(`
  query ChannelProfileDrops {
    currentUser {
      id
      inventory {
        gameEventDrops { id benefit { id } }
        dropCampaignsInProgress {
          id
          game { id displayName }
          timeBasedDrops {
            id
            requiredMinutesWatched
            requiredSubs
            requiredNimboSubs
            benefitEdges { benefit { id name imageAssetURL game { id displayName } } }
            self { currentMinutesWatched currentSubs currentNimboSubs isClaimed dropInstanceID }
          }
        }
      }
    }
  }
`);

/** Without the drops that the viewer has claimed, only their count is missing. */
const CONTEXT = allowsFailedFields('currentUser.inventory.gameEventDrops');

type CurrentUser = NonNullable<DocumentType<typeof CHANNEL_PROFILE_DROPS_QUERY>['currentUser']>;
type Campaign = NonNullable<NonNullable<CurrentUser['inventory']>['dropCampaignsInProgress']>[number];
type Drop = NonNullable<Campaign['timeBasedDrops']>[number];

export interface ChannelProfileDropItem {
  /**
   * Joins the IDs of the drop and the benefit, because a drop with several benefits yields several
   * items.
   */
  id: string;
  /**
   * The drop's instance ID, or the ID of the drop itself while the instance ID is null or empty.
   */
  missionID: string;
  rewardID: string;
  campaignID: string;
  title: string | null;
  gameName: string | null;
  imageURL: string | null;
  /** The progress toward the reward, from 0 to 1. */
  progress: number | null;
  isClaimable: boolean;
}

/** The viewer's progress toward a drop, measured by the first requirement that the drop sets. */
function progressOf({ self, ...drop }: Drop): number | null {
  if (!self) return null;
  // Subs are looked at first, then nimbo subs, then minutes, and the first required amount above
  // zero decides. If none is set, the empty fallback leaves required undefined and the progress
  // null.
  const [current, required] =
    [
      [self.currentSubs, drop.requiredSubs],
      [self.currentNimboSubs, drop.requiredNimboSubs],
      [self.currentMinutesWatched, drop.requiredMinutesWatched],
    ].find(([, amount]) => (amount ?? 0) > 0) ?? [];
  // The cap turns 90 of 60 minutes into exactly 1, the value that isClaimable is tested against.
  return required ? Math.min((current ?? 0) / required, 1) : null;
}

function itemsOf(campaign: Campaign, drop: Drop): ChannelProfileDropItem[] {
  // A claimed drop yields no items, so it is missing from the count in progress as well.
  if (drop.self?.isClaimed) return [];
  const progress = progressOf(drop);
  return (drop.benefitEdges ?? [])
    .flatMap(({ benefit }) => benefit ?? [])
    .map((benefit) => ({
      id: `${drop.id}-${benefit.id}`,
      missionID: drop.self?.dropInstanceID || drop.id,
      rewardID: benefit.id,
      campaignID: campaign.id,
      title: benefit.name ?? null,
      gameName: benefit.game?.displayName || campaign.game?.displayName || null,
      imageURL: benefit.imageAssetURL || null,
      progress,
      isClaimable: progress === 1,
    }));
}

/** The viewer's unclaimed rewards, the furthest along first. */
export function useChannelProfileDrops() {
  const { data } = useQuery(CHANNEL_PROFILE_DROPS_QUERY, {
    fetchPolicy: 'cache-and-network',
    nextFetchPolicy: 'cache-first',
    context: CONTEXT,
  });
  const inventory = useLastKnown('drops', data)?.currentUser?.inventory;
  return useMemo(() => {
    // The sort works in place, but on the new array from flatMap, so the query's cached data is
    // not reordered. Null progress ranks as 0.
    const all = (inventory?.dropCampaignsInProgress ?? [])
      .flatMap((campaign) => campaign.timeBasedDrops?.flatMap((drop) => itemsOf(campaign, drop)) ?? [])
      .sort((a, b) => (b.progress ?? 0) - (a.progress ?? 0));
    return {
      items: all.slice(0, MAX_ITEMS),
      inProgressItemCount: all.length,
      claimedDropCount: inventory?.gameEventDrops?.length ?? 0,
    };
  }, [inventory]);
}
