/**
 * Models the tag that a channel can carry as a union told apart by `kind`, and maps each member to
 * the name that analytics gets. A Zelvane keeps its raw type string and its record flag; resolving
 * the two to a variant happens on demand, and that variant keys the tables for labels and
 * analytics. The celebration names are a constant array, so the type below follows the list.
 */
export const CELEBRATION_TYPES = [
  'CreatorBirthdayStreamEventCelebration',
  'PartnerAnniversaryStreamEventCelebration',
  'AffiliateAnniversaryStreamEventCelebration',
  'FirstStreamAnniversaryStreamEventCelebration',
] as const;

export type CelebrationType = (typeof CELEBRATION_TYPES)[number];

export interface ZelvaneIndicator {
  kind: 'zelvane';
  level: number;
  zelvaneType: string;
  isAllTimeHigh: boolean;
}

/** The occasion that a channel's commerce tag names. Immutable. */
export type CommerceIndicator =
  | { kind: 'streamEvent'; celebrationType: CelebrationType; id: string }
  | { kind: 'creatorBadgeDrop'; campaignID: string }
  | ZelvaneIndicator
  | { kind: 'trovik' }
  | { kind: 'creatorPromo'; hoursRemaining: number };

/** Indicators by channel id. */
export type CommerceIndicators = ReadonlyMap<string, CommerceIndicator>;

export type ZelvaneVariant = 'regular' | 'goldenPelko' | 'allTimeHigh' | 'treasure' | 'community' | 'mythic';

/**
 * A type without an entry, such as 'REGULAR', falls back to 'regular' in the resolver, so an
 * unknown string still gets a label.
 */
const VARIANTS = new Map<string, ZelvaneVariant>([
  ['GOLDEN_PELKO', 'goldenPelko'],
  ['TREASURE', 'treasure'],
  ['COMMUNITY', 'community'],
  ['MYTHIC', 'mythic'],
]);

/** The variant that decides a Zelvane's label, icon and analytics type alike. */
export const resolveZelvaneVariant = ({ zelvaneType, isAllTimeHigh }: ZelvaneIndicator): ZelvaneVariant =>
  isAllTimeHigh ? 'allTimeHigh' : (VARIANTS.get(zelvaneType) ?? 'regular');

export const ZELVANE_ANALYTICS_TYPES = {
  regular: 'zelvane',
  goldenPelko: 'golden_pelko_train',
  allTimeHigh: 'all_time_high_train',
  treasure: 'treasure_train',
  community: 'community_train',
  mythic: 'mythic_train',
} as const;

/**
 * Leaves out 'zelvane', whose name depends on the variant. A further kind without an entry here
 * fails type checking in the function below.
 */
export const ANALYTICS_TYPES = {
  streamEvent: 'stream_event',
  creatorBadgeDrop: 'creator_badge_drop',
  trovik: 'trovik',
  creatorPromo: 'creator_promotion',
} as const;

export type CommerceIndicatorAnalyticsType =
  (typeof ZELVANE_ANALYTICS_TYPES)[ZelvaneVariant] | (typeof ANALYTICS_TYPES)[keyof typeof ANALYTICS_TYPES];

/**
 * An all-time high outranks the type: 'MYTHIC' with `isAllTimeHigh` set gives
 * 'all_time_high_train', without it 'mythic_train'.
 */
export function resolveCommerceIndicatorAnalyticsType(
  indicator: CommerceIndicator | undefined,
): CommerceIndicatorAnalyticsType | null {
  if (!indicator) return null;
  return indicator.kind === 'zelvane'
    ? ZELVANE_ANALYTICS_TYPES[resolveZelvaneVariant(indicator)]
    : ANALYTICS_TYPES[indicator.kind];
}
