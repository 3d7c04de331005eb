/*
 * Builds the inventory payload for one viewer. A single dropsOf call supplies both the earned
 * items and the progress map; it also creates the viewer's record on first use and closes an
 * elapsed day, so the amounts read here are current. Running campaigns are then narrowed to those
 * that concern the viewer, and each remaining group becomes a time-based drop.
 */
import type { World, WorldUser } from '../../world';
import type { Group, Reward } from './catalogue';
import { allRunning, dropsOf, instanceIdOf, newProgress, type Progress, stateOf } from './state';

/**
 * Read by position: the key for the goal first, the key for the count second. A SUB group of
 * amount 2 with one counted gives requiredSubs: 2 and currentSubs: 1.
 */
const FIELDS = {
  WATCH: ['requiredMinutesWatched', 'currentMinutesWatched'],
  SUB: ['requiredSubs', 'currentSubs'],
  NIMBO: ['requiredNimboSubs', 'currentNimboSubs'],
} as const;

const benefitOf = ({ id, name, thumbnailURL }: Reward) => ({ id, name, imageAssetURL: thumbnailURL });

function timeBasedDropOf(viewer: WorldUser, group: Group, { amount, status }: Progress) {
  const [required, current] = FIELDS[group.type];
  return {
    id: group.id,
    [required]: group.amount,
    benefitEdges: group.rewards.map((reward) => ({ benefit: benefitOf(reward) })),
    self: {
      [current]: amount,
      isClaimed: status === 'CLAIMED' || status === 'FULFILLED',
      dropInstanceID: instanceIdOf(viewer, group),
    },
  };
}

export function inventoryOf(world: World, viewer: WorldUser) {
  const { inventory, progress } = dropsOf(world, viewer);
  // The id contains the item's position, so removing or reordering inventory entries would change
  // the ids of others.
  const earned = inventory.map(({ campaign, item, earnedAt }, index) => ({
    id: `${viewer.id}-earned-${index}`,
    earnedAt: new Date(earnedAt).toISOString(),
    campaign,
    item,
  }));
  // A campaign on its last day, with daysLeft 0, still counts. One that isn't enrolling stays
  // listed once the viewer has progress in a group of it.
  const started = allRunning(world).filter(
    ({ daysLeft, isEnrolling, groups }) =>
      daysLeft >= 0 && (isEnrolling || groups.some(({ id }) => progress.has(id))),
  );
  return {
    earnedDropRewards: earned,
    gameEventDrops: earned.map(({ id, item }) => ({ id, benefit: benefitOf(item) })),
    dropCampaignsInProgress: started.map((campaign) => ({
      id: campaign.id,
      game: [...stateOf(world).running].find(([, running]) => running.includes(campaign))?.[0].stream?.game,
      // A daily reward is no time-based drop: one full day doesn't make it claimable.
      timeBasedDrops: campaign.groups
        .filter(({ days }) => !days)
        .map((group) => timeBasedDropOf(viewer, group, progress.get(group.id) ?? newProgress())),
    })),
  };
}
