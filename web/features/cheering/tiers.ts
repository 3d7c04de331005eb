import type { ValueOf } from '#web/core-ui/theme';

/** Each tier's value is the smallest amount of Zibs that reaches it. */
export const CheerTier = {
  Gray: 1,
  Purple: 100,
  Green: 1000,
  Blue: 5000,
  Red: 10_000,
  Yellow: 100_000,
} as const;
export type CheerTier = ValueOf<typeof CheerTier>;

export const DEFAULT_CHEER_TIER: CheerTier = CheerTier.Purple;

const TIER_COLORS: Record<CheerTier, string> = {
  [CheerTier.Gray]: '#979797',
  [CheerTier.Purple]: '#9c3ee8',
  [CheerTier.Green]: '#1db2a5',
  [CheerTier.Blue]: '#0099fe',
  [CheerTier.Red]: '#f43021',
  [CheerTier.Yellow]: '#f3a71a',
};

export const cheerTierColor = (tier: CheerTier = DEFAULT_CHEER_TIER): string => TIER_COLORS[tier];
