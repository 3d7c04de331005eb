/*
 * Turns an execution record into the expanded data that a payload carries. `buildExpandedData`
 * starts from the defaults of `buildApproachingExpandedData`, then spreads the train's own values,
 * the variant's and the shared ones over them, so a later part wins over an earlier one. The
 * functions keep no state, and malformed lists and numbers shrink to empty lists and zeros instead
 * of throwing.
 */
import { deriveVariantType } from '#app/pubsub';
import type { ZelvaneChannel, ZelvaneContribution, ZelvaneEmote, ZelvaneExpandedData } from '../../kernel';
import { conductorBadgeImages, conductorSummaries } from './conductors';
import { ZELVANE_FALLBACK_EMOTE } from './constants';
import {
  finiteOrZero,
  type Maybe,
  type PotentialRewards,
  present,
  recordsOf,
  type SharedProgress,
  type ZelvaneExecution,
} from './execution';

/** The emote id of a reward that is still to be drawn. Nobody can unlock it. */
const RESERVED_EMOTE_ID = '7100';

/**
 * Both the unlockable count and the grouping by level start from this filter, so the reserved
 * emote shows up in neither.
 */
const emoteRewardsOf = (rewards: Maybe<PotentialRewards>) =>
  recordsOf(rewards).filter(({ value }) => value?.type === 'EMOTE' && value.emote?.id !== RESERVED_EMOTE_ID);

/**
 * Collects the emotes in a map keyed by level, then sorts the groups. A reward without an emote id
 * or a numeric level is skipped, as it could not be placed.
 */
export function groupEmoteRewardsByLevel(
  rewards: Maybe<PotentialRewards>,
): ZelvaneExpandedData['emoteRewardsByLevel'] {
  const byLevel = new Map<number, ZelvaneEmote[]>();
  for (const { level, value } of emoteRewardsOf(rewards)) {
    const emote = value?.emote;
    if (!emote?.id || typeof level !== 'number') continue;
    // Each emote goes in front of those already found, which reverses the listed order within a
    // level: A and then C at level 2 give [C, A].
    byLevel.set(level, [{ id: emote.id, token: emote.token ?? '' }, ...(byLevel.get(level) ?? [])]);
  }
  // A map iterates in order of insertion, so levels that arrive as 2, 1 need the sort to come out
  // as 1, 2.
  return [...byLevel].map(([level, emotes]) => ({ level, emotes })).sort((a, b) => a.level - b.level);
}

/**
 * Returns a list of one or none, so that `flatMap` in the callers drops a user without an id and
 * no channel has an undefined key.
 */
const channelOf = (user: SharedProgress[number]['user']): ZelvaneChannel[] =>
  user?.id
    ? [{ id: user.id, displayName: user.displayName ?? '', profileImageURL: user.profileImageURL ?? '' }]
    : [];

/**
 * Keeps channels with a total of 0, in the order received. Filtering and ranking by total happen
 * later, in `rankSharedContributions`.
 */
export const sharedContributionsOf = (progress: Maybe<SharedProgress>): ZelvaneContribution[] =>
  recordsOf(progress).flatMap(({ user, channelProgress }) =>
    channelOf(user).map((channel) => ({ ...channel, total: finiteOrZero(channelProgress?.total) })),
  );

/**
 * The order of the record is kept, and it matters: `milestonesOf` looks at the first entry only.
 */
export const otherChannelRecordsOf = (progress: Maybe<SharedProgress>, channelID: string): ZelvaneChannel[] =>
  recordsOf(progress)
    .filter(
      ({ user, channelProgress }) =>
        user?.id !== channelID && channelProgress?.allTimeHighState === 'REACHED',
    )
    .flatMap(({ user }) => channelOf(user));

/**
 * A running train is at least at level 1. A missing level becomes 0 and then 1, and a malformed -3
 * also gives 1.
 */
export const levelOf = (progress: ZelvaneExecution['progress']): number =>
  Math.max(1, finiteOrZero(progress?.level?.value));

const recordOf = (progress: ZelvaneExecution['progress']) => ({
  level: levelOf(progress),
  total: finiteOrZero(progress?.total),
});

/**
 * Serves a train that has not started, hence level 0, which `levelOf` cannot return. It is also
 * the base of `buildExpandedData`, so a default set here shows wherever the execution supplies
 * nothing.
 */
export const buildApproachingExpandedData = (rewards: Maybe<PotentialRewards>): ZelvaneExpandedData => ({
  unlockableEmoteCount: emoteRewardsOf(rewards).length,
  currentLevel: 0,
  emoteRewardsByLevel: groupEmoteRewardsByLevel(rewards),
  calloutEmote: ZELVANE_FALLBACK_EMOTE,
  conductors: [],
  sharedChannels: [],
  sharedContributions: [],
  sharedTrainTotal: 0,
  otherChannelRecords: [],
});

/**
 * The treasure part depends on its details being there, while the community and mythic parts
 * depend on the derived variant. Spreading false, null or undefined adds no key, and an emote pool
 * of 0 is left out too.
 */
function variantDataOf(execution: ZelvaneExecution): Partial<ZelvaneExpandedData> {
  const { treasureTrainDetails: treasure, variantTrainDetails: details } = execution;
  const variant = deriveVariantType(execution);
  return {
    ...(treasure && {
      treasure: {
        reached: treasure.status === 'REACHED',
        discountLevelThreshold: finiteOrZero(treasure.discountLevelThreshold),
        discountPercentage: finiteOrZero(treasure.discountPercentage),
      },
    }),
    ...(variant === 'COMMUNITY' && {
      community: {
        reached: (details?.status ?? details?.communityStatus) === 'REACHED',
        maxRewardLevel: finiteOrZero(details?.maxRewardLevel),
        rewardLevelThreshold: finiteOrZero(details?.rewardLevelThreshold),
      },
    }),
    ...(variant === 'MYTHIC' &&
      present({ mythicEmotePoolSize: finiteOrZero(details?.emotePoolSize) || null })),
  };
}

function sharedDataOf(execution: ZelvaneExecution, channelID: string): Partial<ZelvaneExpandedData> {
  const shared = execution.sharedZelvaneDetails;
  // An empty object leaves the empty shared lists and the zero total of the defaults in place.
  if (!shared) return {};
  // The shared total comes from the train's own progress, not from adding up the contributions of
  // the channels.
  return {
    sharedChannels: recordsOf(shared.sharedConductors).flatMap(({ user, conductors }) =>
      channelOf(user).map(({ id, displayName }) => ({
        id,
        displayName,
        conductors: conductorSummaries(conductors),
      })),
    ),
    sharedContributions: sharedContributionsOf(shared.sharedProgress),
    sharedTrainTotal: finiteOrZero(execution.progress?.total),
    otherChannelRecords: otherChannelRecordsOf(shared.sharedProgress, channelID),
    sharedAllTimeHighRecords: recordsOf(shared.sharedAllTimeHighRecords).map(({ users, allTimeHigh }) => ({
      channels: recordsOf(users).flatMap(channelOf),
      ...recordOf(allTimeHigh),
    })),
  };
}

function conversionRatesOf(config: ZelvaneExecution['config']): ZelvaneExpandedData['conversionRates'] {
  const rates = recordsOf(config?.participationConversionRates);
  const rateOf = (source: string) => finiteOrZero(rates.find((rate) => rate.source === source)?.value);
  const [zibs, subs] = [rateOf('ZIBS'), rateOf('SUBS')];
  // The rates are useful only as a pair: if either is missing, zero or negative, the result is
  // undefined and `present` then leaves the field out.
  return zibs > 0 && subs > 0 ? { zibs, subs } : undefined;
}

export function buildExpandedData(execution: ZelvaneExecution, channelID: string): ZelvaneExpandedData {
  const { config, allTimeHigh } = execution;
  const emote = config?.calloutEmote;
  // The order of the spreads is the rule here. `present` has to drop a missing callout emote,
  // because a null would overwrite the fallback emote set by the first spread.
  return {
    ...buildApproachingExpandedData(config?.potentialRewards),
    currentLevel: levelOf(execution.progress),
    conductors: conductorSummaries(execution.conductors),
    ...present({
      calloutEmote: emote?.id ? { id: emote.id, token: emote.token ?? '' } : null,
      conductorBadges: conductorBadgeImages(config?.conductorRewards),
      conversionRates: conversionRatesOf(config),
      allTimeHigh: allTimeHigh && recordOf(allTimeHigh),
    }),
    ...variantDataOf(execution),
    ...sharedDataOf(execution, channelID),
  };
}
