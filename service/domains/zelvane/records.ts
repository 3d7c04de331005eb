/** A train as the queries and the push messages spell it. */
import { TROVIK_TRAIN_DETAILS_TYPENAME } from '#app/pubsub/topics';
import type { World, WorldUser } from '../../world';
import { POTENTIAL_REWARDS } from './rewards';
import {
  type Approach,
  type Contribution,
  conductorOf,
  goalOf,
  POINTS,
  recordTotalOf,
  sumOf,
  type Train,
} from './state';

/**
 * This order is also the order of the participations, the conductors and the conversion rates.
 */
const SOURCES = ['SUBS', 'ZIBS'] as const;
const MILESTONE_LEVEL = 3;
const MAX_REWARD_LEVEL = 6;
const COMMUNITY_GIFTS_PER_LEVEL = 10;
const NEAR_RECORD = 0.7;

export const isoTime = (ms: number): string => new Date(ms).toISOString();
/**
 * Rounds to whole seconds and stops at 0 for a time that has passed: 1499 ms give 1, 1500 ms give
 * 2 and 400 ms give 0.
 */
const secondsUntil = (world: World, ms: number) => Math.max(0, Math.round((ms - world.now()) / 1000));

export const personOf = ({ id, displayName, profileImageURL }: WorldUser) => ({
  id,
  displayName,
  profileImageURL,
});

/**
 * Equalling the record is not enough to reach it. For a record of 2600, a total of 1819 gives
 * NONE, 1820 to 2600 give APPROACHING and 2601 gives REACHED.
 */
function recordStateOf(total: number, record: number): string {
  if (total > record) return 'REACHED';
  return total >= record * NEAR_RECORD ? 'APPROACHING' : 'NONE';
}

const milestoneStatusOf = ({ level }: Train) => (level >= MILESTONE_LEVEL ? 'REACHED' : 'IN_PROGRESS');

/**
 * The milestone level itself already counts, hence the + 1, and levels above the maximum add
 * nothing: level 2 gives 0, level 3 gives 10, level 6 gives 40 and so does level 9.
 */
const communityGiftsAt = (level: number) =>
  Math.max(0, Math.min(level, MAX_REWARD_LEVEL) - MILESTONE_LEVEL + 1) * COMMUNITY_GIFTS_PER_LEVEL;

const treasureOf = (train: Train) => ({
  status: milestoneStatusOf(train),
  discountLevelThreshold: MILESTONE_LEVEL,
  discountPercentage: 25,
});

/**
 * `statusField` renames the status of the community variant alone; the treasure variant has
 * `status` in both places.
 */
function variantDetailsOf(train: Train, statusField: string) {
  switch (train.variant) {
    case 'REGULAR':
      return null;
    case 'GOLDEN_PELKO':
      return { __typename: 'GoldenPelkoTrainDetails', id: train.id };
    case 'TREASURE':
      return { __typename: 'TreasureTrainDetails', ...treasureOf(train) };
    case 'MYTHIC':
      return { __typename: 'MythicTrainDetails', emotePoolSize: POTENTIAL_REWARDS.length };
    case 'TROVIK':
      // The fields from the rules are spread last, so they win over `id`. Rules without `details`
      // add nothing.
      return { __typename: TROVIK_TRAIN_DETAILS_TYPENAME, id: train.id, ...train.rules.details?.(train) };
    case 'COMMUNITY':
      return {
        __typename: 'CommunityTrainDetails',
        [statusField]: milestoneStatusOf(train),
        rewardLevelThreshold: MILESTONE_LEVEL,
        maxRewardLevel: MAX_REWARD_LEVEL,
        rewardAmount: communityGiftsAt(train.level),
        previousRewardAmount: communityGiftsAt(train.level - 1),
      };
  }
}

/** The community's status is `communityStatus` in a push message and `status` in a response. */
export const variantOf = (train: Train, statusField: 'status' | 'communityStatus') => ({
  variantTrainDetails: variantDetailsOf(train, statusField),
  treasureTrainDetails: train.variant === 'TREASURE' ? treasureOf(train) : null,
});

/**
 * `progression` counts within the current level, `total` from the beginning of level 1. With 1500
 * done in level 3, the total is 1600 + 2000 + 1500 = 5100.
 */
export const progressOf = (world: World, train: Train) => ({
  level: { value: train.level },
  progression: train.progression,
  goal: goalOf(train.level),
  total: train.total,
  remainingSeconds: secondsUntil(world, train.expiresAt),
  allTimeHighState: recordStateOf(train.total, recordTotalOf(train)),
});

export const contributionsIn = ({ contributions }: Train, member: WorldUser): Contribution[] =>
  contributions.filter(({ channel }) => channel === member);

/**
 * Counts subscriptions and Zibs, not points, across all channels of the train. A source that
 * nobody used stays in the list with 0, whereas `conductorsOf` leaves it out.
 */
export const participationsOf = ({ contributions }: Train) =>
  SOURCES.map((source) => {
    const own = contributions.filter((given) => given.source === source);
    return { source, quantity: sumOf(own, 'amount') };
  });

const conductorsOf = (contributions: readonly Contribution[]) =>
  SOURCES.flatMap((source) => {
    const conductor = conductorOf(contributions, source);
    if (!conductor) return [];
    return {
      source,
      user: personOf(conductor.user),
      participation: [{ source, quantity: conductor.quantity }],
    };
  });

/**
 * Goes by `sharedRecords` and not by `channels`, so a channel that has left keeps its standing. If
 * a record is set to exactly what the channel has given so far, the state is APPROACHING, and the
 * channel's next contribution makes it REACHED.
 */
export const sharedProgressOf = (train: Train) =>
  [...(train.sharedRecords ?? [])].map(([channel, record]) => {
    const total = sumOf(contributionsIn(train, channel), 'points');
    return {
      user: personOf(channel),
      channelProgress: { total, allTimeHighState: recordStateOf(total, record) },
    };
  });

/**
 * The record lies halfway through its level: a `recordLevel` of 2 gives 1600 + 2000 / 2 = 2600.
 */
const allTimeHighOf = (train: Train) => ({
  level: { value: train.recordLevel },
  total: recordTotalOf(train),
});

/**
 * `members` are the keys of `sharedRecords`, so channels that have left are still listed. They
 * share a single record, that of the train.
 */
const sharedDetailsOf = (train: Train, members: WorldUser[]) => ({
  id: train.channel.id,
  sharedProgress: sharedProgressOf(train),
  sharedConductors: members.map((channel) => ({
    user: personOf(channel),
    conductors: conductorsOf(contributionsIn(train, channel)),
  })),
  sharedAllTimeHighRecords: [{ users: members.map(personOf), allTimeHigh: allTimeHighOf(train) }],
});

const configOf = (channel: WorldUser) => ({
  primaryHexColor: channel.primaryColorHex,
  calloutEmote: POTENTIAL_REWARDS[0]?.value.emote,
  participationConversionRates: SOURCES.map((source) => ({ source, value: POINTS[source] })),
  potentialRewards: POTENTIAL_REWARDS,
  conductorRewards: SOURCES.map((source) => {
    const name = source.toLowerCase();
    const badge = { id: `conductor-${name}`, imageURL: `/images/conductor/${name}.svg` };
    return { source, type: 'CURRENT', rewards: [{ type: 'BADGE', badge }] };
  }),
});

/** The whole train as one of its channels sees it, without the variant's details. */
export const executionOf = (world: World, train: Train, channel: WorldUser) => ({
  id: train.id,
  isActive: true,
  expiresAt: isoTime(train.expiresAt),
  isGoldenPelkoTrain: train.variant === 'GOLDEN_PELKO',
  isTreasureTrain: train.variant === 'TREASURE',
  progress: progressOf(world, train),
  allTimeHigh: allTimeHighOf(train),
  conductors: conductorsOf(contributionsIn(train, train.channel)),
  participations: participationsOf(train),
  config: configOf(channel),
  sharedZelvaneDetails: train.sharedRecords ? sharedDetailsOf(train, [...train.sharedRecords.keys()]) : null,
});

/**
 * With `needed` at 2 and 30 seconds until the step down, the goal is 6 and there are entries for 1
 * and 2 events. Once those seconds are over, or with `needed` at 1, the goal is 5 and only the
 * entry for 1 event remains, which lasts until the approach expires.
 */
export function approachingOf(world: World, approach: Approach, channel: WorldUser) {
  const { variant = 'REGULAR' } = approach.train;
  const untilStepDown = secondsUntil(world, approach.stepDownAt);
  const lastStep = { events: 1, secondsRemaining: secondsUntil(world, approach.expiresAt) };
  // Compares the rounded seconds, so a second step is never sent with 0 seconds left.
  const hasTwoSteps = approach.needed > 1 && untilStepDown > 0;
  return {
    // The app shows two steps only for a goal above 5.
    goal: hasTwoSteps ? 6 : 5,
    eventsRemaining: hasTwoSteps ? [lastStep, { events: 2, secondsRemaining: untilStepDown }] : [lastStep],
    expiresAt: isoTime(approach.expiresAt),
    isGoldenPelkoTrain: variant === 'GOLDEN_PELKO',
    zelvaneType: variant,
    creatorColor: channel.primaryColorHex,
    potentialRewards: POTENTIAL_REWARDS,
  };
}
