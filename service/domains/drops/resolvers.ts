/*
 * Answers the GraphQL fields for drops by joining the fixed catalogue with each viewer's state.
 * Queries go through describeCampaign, which describes groups, rewards and the viewer's own
 * progress in turn; mutations first require a viewer, then change the record that dropsOf returns
 * or hand over to claim. Reading isn't free of effects: dropsOf may create a record or close a
 * day, and viewerDropCampaigns notes who is watching.
 */
import type { GraphQLRequest, Resolvers } from '../../part';
import type { WorldUser } from '../../world';
import { claim } from './actions';
import { badgeCampaignsIn } from './badge-campaigns';
import {
  CAMPAIGNS,
  type Campaign,
  DAY_MS,
  FIRST_PARTNERS,
  type Group,
  isEvolution,
  type Reward,
} from './catalogue';
import { eventCampaignsIn } from './event-campaigns';
import { inventoryOf } from './inventory';
import { allRunning, dropsOf, instanceIdOf, isUnlocked, newProgress, runningIn, stateOf } from './state';

const iso = (ms: number) => new Date(ms).toISOString();

/**
 * Gives the viewer's progress in a group, or null if they are signed out or have none. In an
 * enrolling campaign an unlocked group shows zero progress instead of null; that object is not
 * stored, so asking doesn't start anything. A group with `after` is unlocked once the group it
 * names is FULFILLED.
 */
function describeSelf(campaign: Campaign, group: Group, { world, viewer }: GraphQLRequest) {
  if (!viewer) return null;
  const drops = dropsOf(world, viewer);
  const isEnrolled = campaign.isEnrolling && isUnlocked(drops, group);
  const progress = drops.progress.get(group.id) ?? (isEnrolled ? newProgress() : null);
  if (!progress) return null;
  const field = { WATCH: 'currentMinutesWatched', SUB: 'currentSubs', NIMBO: 'currentNimboSubs' }[group.type];
  // Without days the spread adds nothing. For a daily group both times are the viewer's dayEndsAt,
  // which dropsOf has just moved on if it had passed.
  return {
    status: progress.status,
    [field]: progress.amount,
    grantCount: progress.grants,
    dropInstanceID: instanceIdOf(viewer, group),
    ...(group.days && {
      currentWindow: { expiresAt: iso(drops.dayEndsAt) },
      nextEligibleAt: iso(drops.dayEndsAt),
    }),
  };
}

/**
 * A reward that needs no link reports a connected account to everyone, signed out or not, so the
 * app has nothing to ask for.
 */
function describeReward(reward: Reward, { service, world, viewer }: GraphQLRequest) {
  if (!reward.needsAccountLink) return { ...reward, isAccountConnected: true };
  return {
    ...reward,
    isAccountConnected: !!viewer && dropsOf(world, viewer).isLinked,
    accountLinkURL: `${service.origin()}/drops/link?login=${viewer?.login ?? ''}`,
  };
}

/**
 * The game comes from the channel's stream. Without a channel, as from dropsCampaign or
 * claimDropRewards, game is undefined and categories is empty.
 */
function describeCampaign(campaign: Campaign, request: GraphQLRequest, channel?: WorldUser) {
  const { service, world, viewer } = request;
  const { id, name, brandName, daysLeft, groups } = campaign;
  // Dates hang on the start of the first campaign, or on the current time until there is one. With
  // daysLeft 3 a campaign ends three days after that moment, and its start lies 20 days before it.
  const startedAt = stateOf(world).startedAt ?? world.now();
  const game = channel?.stream?.game;
  // EXPIRED begins below zero, so daysLeft 0 is still ACTIVE, the same limit inventoryOf uses.
  return {
    id,
    name,
    brandName,
    game,
    description: `${name}, brought to you by ${brandName}.`,
    owner: { id: `owner-${brandName}`, name: brandName },
    status: daysLeft < 0 ? 'EXPIRED' : 'ACTIVE',
    startAt: iso(startedAt - 20 * DAY_MS),
    endAt: iso(startedAt + daysLeft * DAY_MS),
    detailsURL: `${service.origin()}/drops/campaigns#${id}`,
    imageURL: groups[0]?.rewards[0]?.thumbnailURL,
    isPermanentlyDismissible: true,
    hasViewerDismissedHighlight: !!viewer && dropsOf(world, viewer).hiddenCampaignIds.has(id),
    rewardGroups: groups.map((group) => ({
      ...group,
      progressCriteria: {
        requirementType: group.type,
        requirements: {
          [{ WATCH: 'minutesWatched', SUB: 'subs', NIMBO: 'nimboSubs' }[group.type]]: group.amount,
        },
        isRepeatable: !!group.days,
        isAutoProgressable: !isEvolution(group),
        repeatableConfig: group.days && {
          repeatableTimes: group.days,
          resetIntervalSeconds: DAY_MS / 1000,
          shouldCompleteAllRepeatsToEarn: isEvolution(group),
        },
        channels: [],
        categories: game ? [game] : [],
      },
      rewards: group.rewards.map((reward) => describeReward(reward, request)),
      self: describeSelf(campaign, group, request),
    })),
  };
}

/**
 * The order is part of the answer: badge campaigns, then the channel's running ones, then event
 * campaigns. An unknown channel has no running campaigns, but the other two sources are still
 * asked.
 */
function campaignsIn(channel: WorldUser | undefined, request: GraphQLRequest) {
  const running = channel ? runningIn(request.world, channel) : [];
  return [
    ...badgeCampaignsIn(channel, request),
    ...running.map((one) => describeCampaign(one, request, channel)),
    ...eventCampaignsIn(request.world, channel),
  ];
}

const selectionOf = (track: string, lane: string) => ({ id: track, track, lane });

/**
 * Narrows the viewer to a user for the mutations; throwing here stops them before they touch any
 * state.
 */
function signedIn({ viewer }: GraphQLRequest): WorldUser {
  if (!viewer) throw new Error('unauthenticated');
  return viewer;
}

export const resolvers: Resolvers = {
  Query: {
    channelDropCampaigns: (_source, { channelID }, request) =>
      campaignsIn(request.world.users.get(channelID), request),
    dropsCampaign(_source, { id }, request) {
      const running = allRunning(request.world);
      // While nothing runs the answer is null, even for the id of a first partner. Running
      // campaigns come first, so they win if an id occurs in both lists.
      const campaign = running.length > 0 && [...running, ...FIRST_PARTNERS].find((one) => one.id === id);
      return campaign ? describeCampaign(campaign, request) : null;
    },
    // Null for a signed-out viewer. A requested track without a chosen lane is left out rather
    // than returned empty.
    trackSelections: (_source, { tracks }, { world, viewer }) =>
      viewer &&
      [...dropsOf(world, viewer).lanes]
        .filter(([track]) => tracks.includes(track))
        .map(([track, lane]) => selectionOf(track, lane)),
  },
  Channel: {
    viewerDropCampaigns({ owner }: { owner: WorldUser }, _args, request) {
      // The map holds one channel per viewer, so reading another channel's campaigns replaces the
      // earlier entry.
      if (request.viewer) stateOf(request.world).watchers.set(request.viewer, owner);
      return campaignsIn(owner, request);
    },
  },
  User: {
    // Compares the user objects themselves, so asking for somebody else's inventory gives null.
    inventory: (user: WorldUser, _args, { world, viewer }) =>
      user === viewer ? inventoryOf(world, user) : null,
  },
  Mutation: {
    claimDropRewards(_source, { input: { dropInstanceID } }, request) {
      const result = claim(request.service, signedIn(request), dropInstanceID);
      const { refusal } = result;
      // A refusal other than ACCOUNT_NOT_LINKED still reports a connected account. dropType
      // depends on whether the result has a group, not on whether the claim succeeded.
      return {
        status: refusal ? 'REFUSED' : 'CLAIMED',
        isUserAccountConnected: refusal !== 'ACCOUNT_NOT_LINKED',
        dropInstanceID,
        dropType:
          'group' in result
            ? { id: result.group.id, campaign: describeCampaign(result.campaign, request) }
            : null,
        error: refusal && { code: refusal, message: 'The reward was not claimed.' },
      };
    },
    setTrackSelection(_source, { input: { track, lane } }, request) {
      const { lanes } = dropsOf(request.world, signedIn(request));
      const groups = CAMPAIGNS.flatMap((campaign) => campaign.groups);
      // Track and lane must belong to the same group; a valid track with another track's lane is
      // refused and the earlier choice stays.
      if (!groups.some((group) => group.track === track && group.lane === lane))
        return { error: 'UNKNOWN_LANE' };
      lanes.set(track, lane);
      return { selection: selectionOf(track, lane) };
    },
    setDropsCommunityHighlightToHidden(_source, { input: { campaignID } }, request) {
      const { hiddenCampaignIds } = dropsOf(request.world, signedIn(request));
      // An id outside CAMPAIGNS is not an error: nothing is stored and isHidden comes back false.
      // Hiding twice changes nothing, since the ids are a set.
      const isHidden = CAMPAIGNS.some(({ id }) => id === campaignID);
      if (isHidden) hiddenCampaignIds.add(campaignID);
      return { isHidden };
    },
  },
};
