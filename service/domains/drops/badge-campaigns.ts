/*
 * Keeps one supporter campaign per channel and describes it in the shape that the drops queries
 * return. `startBadgeCampaign` stores the record with an empty gift count, and `badgeCampaignsIn`
 * reads it for a channel page, adding the viewer's own count. One particular channel also gets a
 * badge drop, which has no stored record and is made up anew for each query.
 */
import type { GraphQLRequest } from '../../part';
import { perWorld, type World, type WorldUser } from '../../world';
import { DAY_MS } from './catalogue';

/** The channel whose campaign the feed's commerce tag shows. */
const BADGE_DROP_LOGIN = 'the_late_gate';

/** A creator's own campaign, whose top gifters win a badge. */
export interface BadgeCampaign {
  /**
   * Derived from the channel's id, so a restarted campaign keeps it.
   */
  id: string;
  maxWinners: number;
  /**
   * In milliseconds on the world's clock, like `endsAt`.
   */
  startsAt: number;
  endsAt: number;
  /** The gifts given during the campaign, by user id. */
  gifts: Map<string, number>;
}

/** Badge campaigns by channel id. */
export const badgeCampaignsOf = perWorld(() => new Map<string, BadgeCampaign>());

export function startBadgeCampaign(world: World, channel: WorldUser, maxWinners: number): BadgeCampaign {
  const campaign = {
    id: `creator-badge-${channel.id}`,
    maxWinners,
    startsAt: world.now() - 2 * DAY_MS,
    endsAt: world.now() + 5 * DAY_MS,
    gifts: new Map<string, number>(),
  };
  // Replaces a campaign that the channel already has, and its gift counts with it.
  badgeCampaignsOf(world).set(channel.id, campaign);
  return campaign;
}

/**
 * The status is a constant and isn't worked out from the two dates.
 */
const windowOf = (start: number, end: number) => ({
  status: 'ACTIVE',
  startAt: new Date(start).toISOString(),
  endAt: new Date(end).toISOString(),
});

function describeBadgeCampaign(campaign: BadgeCampaign, channel: WorldUser, viewer: WorldUser | null) {
  const { id, maxWinners, gifts } = campaign;
  const thumbnailURL = '/images/creator-badge/lantern.svg';
  const reward = { id: `${id}-reward`, name: 'Lantern Keeper', thumbnailURL, distributionType: 'BADGE' };
  // Null without a viewer and undefined for one who has given nothing. Either way `self` below
  // becomes null, so progress shows only after a first gift.
  const currentSubs = viewer && gifts.get(viewer.id);
  return {
    id,
    name: `${channel.displayName}'s top supporters`,
    brandName: 'CREATOR_LED_BADGE_CAMPAIGN',
    imageURL: thumbnailURL,
    ...windowOf(campaign.startsAt, campaign.endsAt),
    rewardGroups: [
      {
        id: `${id}-group`,
        progressCriteria: { requirementType: 'SUB', channels: [channel], categories: [] },
        rewards: [],
        leaderboardConfig: { reward, maxWinners },
        self: currentSubs ? { status: 'IN_PROGRESS', currentSubs } : null,
      },
    ],
  };
}

export function badgeCampaignsIn(channel: WorldUser | undefined, { world, viewer }: GraphQLRequest) {
  if (!channel) return [];
  const own = badgeCampaignsOf(world).get(channel.id);
  // The window is relative to the time of the query, so it moves along with the clock, while a
  // stored campaign keeps its dates.
  const badgeDrop = {
    id: `badge-drop-${channel.id}`,
    name: 'Badge drop',
    brandName: channel.displayName,
    ...windowOf(world.now() - DAY_MS, world.now() + 2 * DAY_MS),
    rewardGroups: [],
  };
  return [
    ...(own ? [describeBadgeCampaign(own, channel, viewer)] : []),
    ...(channel.login === BADGE_DROP_LOGIN ? [badgeDrop] : []),
  ];
}
