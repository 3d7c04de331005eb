/*
 * Turns a chest-opening event into a summary for display. The counts go through `toCount` first,
 * so the arithmetic works on whole numbers from 0 up. Numeric tiers become named ones, whose ranks
 * then decide the order.
 */
import type { ChestOpenEvent } from '#app/pubsub';
import type { ClaimedEmoteSummary } from '#app/theatre-session';
import { LEGENDARY_TIER_ORDER, type LegendaryTier, legendaryTierFromChestTier } from '../rarity';
import { toCount } from './counts';

const DEFAULT_DUPES_PER_BONUS = 10;

export type ChestOpenResult = ChestOpenEvent['results'][number];
export type ChestClaim = Omit<ChestOpenEvent, 'type'>;

export const emoteRarityFromTier = (chestTier: number | null): LegendaryTier | null =>
  chestTier === null ? null : legendaryTierFromChestTier(chestTier);

const rankOf = (tier: LegendaryTier | null) => (tier ? LEGENDARY_TIER_ORDER[tier] : -1);

/** What the claimed-emotes sheet shows: the emotes, rarest first, and the duplicates' progress to a bonus chest. */
export function buildClaimedEmoteSummary(claim: ChestClaim): ClaimedEmoteSummary {
  const duplicateCount = toCount(claim.duplicatesOpened);
  const progress = toCount(claim.craftingProgress);
  // `||` also replaces a count of 0, by which the lines below would divide.
  const dupesPerBonus = toCount(claim.dupesPerBonus) || DEFAULT_DUPES_PER_BONUS;
  // The progress already includes this claim's duplicates. Without the floor of 0, 7 after 9
  // duplicates would start at -2 and earn a chest for crossing 0.
  const progressBefore = Math.max(0, progress - duplicateCount);
  // Counts the multiples of `dupesPerBonus` that this claim passed: from 18 to 23 with 10 for each
  // chest, 2 - 1 = 1.
  const bonusChestsEarned = Math.floor(progress / dupesPerBonus) - Math.floor(progressBefore / dupesPerBonus);
  return {
    claimed: claim.results
      .map(({ emoteID, token, tier }) => ({ emoteID, token, tier: emoteRarityFromTier(tier) }))
      .sort((a, b) => rankOf(b.tier) - rankOf(a.tier)),
    duplicateCount,
    bonusChestsEarned,
    bonusChestDuplicates: bonusChestsEarned * dupesPerBonus,
    nextBonusChestProgress: progress % dupesPerBonus,
    dupesPerBonus,
    ...(claim.shareTokenID && { shareTokenID: claim.shareTokenID }),
  };
}
