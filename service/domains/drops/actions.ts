/*
 * Changes what viewers have earned: it starts campaigns, credits watching and paying, and settles
 * claims. A credit runs from `creditDrops` through `advance`, which fills a group's progress and
 * either grants the reward at once or leaves it to be claimed. Both ways end in `grant`, the one
 * place here that adds to an inventory. Progress, inventories, running campaigns and watchers live
 * in the per-world state, and callers push an event after changing them so that the app reads the
 * new state.
 */
import { userDropEvents } from '#app/pubsub/topics';
import type { ServiceContext } from '../../part';
import { pick } from '../../push/chance';
import type { World, WorldUser } from '../../world';
import { grantGlobalBadge } from '../chat-identity';
import {
  CAMPAIGNS,
  type Campaign,
  FIRST_PARTNERS,
  type Group,
  isEvolution,
  isInGame,
  type Reward,
} from './catalogue';
import {
  allRunning,
  dropsOf,
  earnedStatusOf,
  instanceIdOf,
  isUnlocked,
  newProgress,
  runningIn,
  stateOf,
} from './state';

/** Tells the viewer's app to re-read its drops: in one channel, or wherever it is. */
export function announce(
  service: ServiceContext,
  viewer: WorldUser,
  channel?: WorldUser,
  type = 'drop-progress',
) {
  service.publish(userDropEvents(viewer.id), {
    type,
    data: { channel_id: channel?.id, is_sitewide: !channel },
  });
}

/** Puts a reward into the inventory. A pool gives one of its rewards, a new one while there are any. */
function grant(world: World, viewer: WorldUser, campaign: Campaign, reward: Reward): void {
  const { inventory } = dropsOf(world, viewer);
  const choices = reward.pool?.rewards ?? [reward];
  // Ownership is compared by object identity, so rewards must be the catalogue's own objects, not
  // copies. With one of two pool rewards owned, the other is certain; with both owned, either can
  // come again.
  const unowned = choices.filter((choice) => !inventory.some(({ item }) => item === choice));
  const item = pick(world, unowned.length > 0 ? unowned : choices);
  inventory.push({ campaign, item, earnedAt: world.now() });

  if (!item.dropDetail) return;
  const { id, setID } = item.dropDetail.badge;
  // The badge is defined once per world, however many viewers earn it, while the viewer's own
  // entitlement is granted on each call.
  if (!world.badges.some((badge) => badge.id === id)) {
    world.badges.push({
      __typename: 'Badge',
      id,
      setID,
      version: '1',
      title: item.name,
      imageURL: item.thumbnailURL,
    });
  }
  grantGlobalBadge(world, viewer, `${setID}/1`);
}

export function startCampaigns(world: World, channel: WorldUser, campaigns = CAMPAIGNS): void {
  const state = stateOf(world);
  state.running.set(channel, campaigns);
  // Later starts only replace the channel's campaigns. Without this return they would grant the
  // ended campaigns' rewards to `me` again.
  if (state.startedAt !== undefined) return;
  state.startedAt = world.now();
  const me = world.userByLogin('me');
  for (const campaign of FIRST_PARTNERS) {
    for (const reward of campaign.groups.flatMap(({ rewards }) => rewards))
      if (me) grant(world, me, campaign, reward);
  }
}

function advance(world: World, viewer: WorldUser, campaign: Campaign, group: Group, amount: number): void {
  const drops = dropsOf(world, viewer);
  const progress = drops.progress.get(group.id) ?? newProgress();
  drops.progress.set(group.id, progress);
  // A full group takes no more credit, which is what stops a second reward on the same day.
  if (progress.amount >= group.amount) return;
  // Surplus is dropped, not carried over: 50 of 60 minutes plus 30 makes 60.
  progress.amount = Math.min(group.amount, progress.amount + amount);
  if (progress.amount < group.amount) return;

  // Read before `grants` goes up, because it is also the index of today's reward. With `days: 3`,
  // a value of 2 means the last day; without `days`, 0 already does.
  const today = progress.grants;
  const isLastDay = today + 1 >= (group.days ?? 1);
  if (isLastDay || isEvolution(group)) progress.grants++;
  if (isLastDay) progress.status = earnedStatusOf(group);
  // A group with a single reward repeats it: on day 2 `rewards[1]` is undefined, so `rewards[0]`
  // is given again.
  const reward = group.rewards[today] ?? group.rewards[0];
  // In-game rewards wait for `claim`, and an evolution pays only once its last day is complete.
  if (reward && !isInGame(group) && (isLastDay || !isEvolution(group)))
    grant(world, viewer, campaign, reward);
}

interface Credit {
  type: Group['type'];
  amount: number;
  /** The key of the only campaign to count for; all campaigns by default. */
  key?: string;
}

/** Counts minutes, subs or memberships towards a channel's campaigns. Without a channel, towards all. */
export function creditDrops(
  service: ServiceContext,
  viewer: WorldUser,
  channel: WorldUser | undefined,
  { type, amount, key }: Credit,
): void {
  const { world } = service;
  const campaigns = channel ? runningIn(world, channel) : allRunning(world);
  if (campaigns.length === 0) return;
  const drops = dropsOf(world, viewer);
  const counts = (group: Group) =>
    group.type === type &&
    isUnlocked(drops, group) &&
    (!group.lane || drops.lanes.get(group.track ?? '') === group.lane);
  for (const campaign of campaigns.filter((one) => !key || one.key === key)) {
    // `filter` tests the whole campaign before the first `advance`, so a group that this credit
    // unlocks doesn't receive the same credit too.
    for (const group of campaign.groups.filter(counts)) advance(world, viewer, campaign, group, amount);
  }
  announce(service, viewer, channel);
}

/** Claims an in-game reward. `refusal` is the error's code. */
export function claim(service: ServiceContext, viewer: WorldUser, dropInstanceID: string) {
  const { world } = service;
  // The instance id is built from the viewer as well as the group, so another viewer's id matches
  // nothing and ends in `NOT_FOUND`.
  const isWanted = (one: Group) => instanceIdOf(viewer, one) === dropInstanceID;
  const campaign = allRunning(world).find(({ groups }) => groups.some(isWanted));
  const group = campaign?.groups.find(isWanted);
  if (!campaign || !group) return { refusal: 'NOT_FOUND' };

  const drops = dropsOf(world, viewer);
  const progress = drops.progress.get(group.id);
  const found = { campaign, group };
  if (progress?.status === 'CLAIMED') return { ...found, refusal: 'ALREADY_CLAIMED' };
  // Also covers a group without any progress record. The account link is checked after this, so an
  // unfinished drop reports `NOT_CLAIMABLE` even when the account isn't linked.
  if (progress?.status !== 'CLAIMABLE') return { ...found, refusal: 'NOT_CLAIMABLE' };
  if (!drops.isLinked && group.rewards.some((reward) => reward.needsAccountLink)) {
    return { ...found, refusal: 'ACCOUNT_NOT_LINKED' };
  }
  // This status is what makes a second claim end in `ALREADY_CLAIMED`.
  progress.status = 'CLAIMED';
  for (const reward of group.rewards) grant(world, viewer, campaign, reward);
  announce(service, viewer, undefined, 'drop-claim');
  return { ...found, refusal: undefined };
}

export function setLinked(service: ServiceContext, viewer: WorldUser, isLinked: boolean): void {
  dropsOf(service.world, viewer).isLinked = isLinked;
  announce(service, viewer);
}

/** Counts a minute for everybody who watches. The push makes open theatres query again, which keeps them counted. */
export function countMinute(service: ServiceContext): void {
  const { watchers } = stateOf(service.world);
  for (const [viewer, channel] of watchers) {
    if (channel.stream) creditDrops(service, viewer, channel, { type: 'WATCH', amount: 1 });
  }
  // Each viewer must be registered again before the next minute. Otherwise somebody who has left
  // would go on earning.
  watchers.clear();
}
