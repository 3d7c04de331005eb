/*
 * Turns a channel's query answer into the flat value that `ChannelPointsContext` carries. Lists
 * lose their null entries and missing settings fall back to empty or zero, so consumers need not
 * repeat those checks. The same catalogue is built for the latest and the first answer, and
 * comparing the two yields the ids that changed.
 */
import { pageExperiments } from '#web/platform';
import type { ChannelPointsContextValue } from './context';
import type { Community } from './query';

const CHANNEL_POINTS_FLAG = 'portal_channel_points';

/**
 * A missing list becomes an empty one, and null entries are dropped from the type as well as the
 * data.
 */
const compact = <T>(list: readonly (T | null)[] | null | undefined): T[] =>
  list?.filter((item) => item !== null) ?? [];

/**
 * `rewards` joins automatic rewards, custom rewards and goals, so one map and one comparison cover
 * all three.
 */
function catalogueOf({ channel }: Community) {
  const settings = channel?.communityPointsSettings;
  const automaticRewards = compact(settings?.automaticRewards);
  const customRewards = compact(settings?.customRewards);
  const communityGoals = compact(settings?.goals);
  const emoteVariants = compact(settings?.emoteVariants);
  return {
    lists: { automaticRewards, customRewards, communityGoals, emoteVariants },
    rewards: [...automaticRewards, ...customRewards, ...communityGoals],
    modifications: emoteVariants.flatMap(({ modifications }) => compact(modifications)),
  };
}

/**
 * Compares whole records by their JSON text: a reward whose cost goes from 100 to 120 no longer
 * matches, so its id is returned. New records count too, but removed ones do not, because only
 * `after` is walked.
 */
function changedIds(before: readonly { id: string }[], after: readonly { id: string }[]): Set<string> {
  const known = new Set(before.map((record) => JSON.stringify(record)));
  return new Set(after.filter((record) => !known.has(JSON.stringify(record))).map(({ id }) => id));
}

/** The context for a channel's latest answer. Changes are counted from `firstLoaded`. */
export function toContextValue(community: Community, firstLoaded: Community): ChannelPointsContextValue {
  const settings = community.channel?.communityPointsSettings;
  const points = community.channel?.self?.communityPoints;
  const { lists, rewards, modifications } = catalogueOf(community);
  // The baseline is the first answer, not the previous one, so a reward that returns to its first
  // state leaves the changed set.
  const first = catalogueOf(firstLoaded);
  // Several modifications can share a modifier; the map built from this list keeps one entry per
  // id.
  const modifiers = compact(modifications.map(({ modifier }) => modifier));
  return {
    ...lists,
    activeMultipliers: compact(points?.activeMultipliers),
    balance: points?.balance ?? 0,
    channelID: community.id,
    channelLogin: community.login,
    profileImageURL: community.profileImageURL,
    displayName: community.displayName,
    emoteModifiers: new Map(modifiers.map((modifier) => [modifier.id, modifier])),
    isChannelPointsEnabled: settings?.isEnabled ?? false,
    isChannelPointsFeatureFlagOn: pageExperiments.getBoolean(CHANNEL_POINTS_FLAG, true, {
      channelID: community.id,
    }),
    isCurrentUserModerator: community.self?.isModerator ?? false,
    isLoaded: true,
    hasLoadFailed: false,
    pointIcon: settings?.image ?? null,
    pointName: settings?.name ?? null,
    raidPointAmount: settings?.earning?.raidPoints ?? 0,
    rewardMap: Object.fromEntries(rewards.map((reward) => [reward.id, reward])),
    earning: settings?.earning ?? null,
    userRedemptions: points?.userRedemptions ?? [],
    changedModificationIDs: changedIds(first.modifications, modifications),
    changedRewardIDs: changedIds(first.rewards, rewards),
  };
}
