/*
 * Turns pubsub snapshots into hit entries that carry a display name and a tier. Hits that the
 * service sent are rated by their hit size; a snapshot with only a contributor is rated from
 * action and quantity through the tables below.
 */
import type { TrovikHit, ZelvaneSnapshot } from '#app/pubsub';
import type { TrovikHitEntry, TrovikHitTier } from './callouts';

type Thresholds = readonly (readonly [least: number, tier: TrovikHitTier])[];

const GIFT_THRESHOLDS: Thresholds = [
  [11, 'SMASH'],
  [5, 'SLAM'],
  [2, 'WHACK'],
];
const ZIBS_THRESHOLDS: Thresholds = [
  [2000, 'SMASH'],
  [500, 'SLAM'],
  [100, 'WHACK'],
];
const SUB_TIERS = new Map<string, TrovikHitTier>([
  ['TIER_1_SUB', 'SWING'],
  ['TIER_2_SUB', 'WHACK'],
  ['TIER_3_SUB', 'SLAM'],
]);
const SIZE_TIERS = new Map<string | undefined, TrovikHitTier>([
  ['MEDIUM', 'WHACK'],
  ['LARGE', 'SLAM'],
  ['XLARGE', 'SMASH'],
]);

/**
 * The first row that the quantity reaches wins, so rows must run from the highest minimum down:
 * 600 zibs miss 2000, reach 500 and rate SLAM. NaN and Infinity match no row and rate SWING.
 */
const tierOf = (quantity: number, thresholds: Thresholds): TrovikHitTier =>
  thresholds.find(([least]) => Number.isFinite(quantity) && quantity >= least)?.[1] ?? 'SWING';

/** Rates a contribution for which the service sent no hit size. */
export function trovikHitTier({
  action = '',
  quantity = 0,
}: {
  action?: string;
  quantity?: number;
}): TrovikHitTier {
  // Gifts go by count, whatever tier the action names: one TIER_3_GIFTED_SUB is a SWING, while a
  // TIER_3_SUB is a SLAM.
  if (action.includes('GIFTED_SUB')) return tierOf(quantity, GIFT_THRESHOLDS);
  return SUB_TIERS.get(action) ?? tierOf(quantity, ZIBS_THRESHOLDS);
}

const trovikHitTierFromHitSize = (hitSize: string | undefined): TrovikHitTier =>
  SIZE_TIERS.get(hitSize) ?? 'SWING';

const toHitEntry = ({ displayName, hitSize }: TrovikHit): TrovikHitEntry => ({
  kind: 'hit',
  displayName,
  tier: trovikHitTierFromHitSize(hitSize),
});

/** The hits that a snapshot lists, or else the one of its contributor. */
export function trovikSnapshotHits({ trovikHits, contributor }: ZelvaneSnapshot): TrovikHitEntry[] {
  // An empty list falls through to the contributor, just as a missing one does.
  if (trovikHits?.length) return trovikHits.map(toHitEntry);
  if (!contributor) return [];
  return [{ kind: 'hit', displayName: contributor.displayName, tier: trovikHitTier(contributor) }];
}

export const trovikBreakerFromSnapshot = ({ breakingHit }: ZelvaneSnapshot): TrovikHitEntry | null =>
  breakingHit ? toHitEntry(breakingHit) : null;
