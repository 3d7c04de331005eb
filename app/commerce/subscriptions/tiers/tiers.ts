export type TierNumber = 1 | 2 | 3;

const TIERS: readonly TierNumber[] = [1, 2, 3];

export const tierStringFromNumber = (tier: number): string | undefined =>
  TIERS.some((known) => known === tier) ? `${tier}000` : undefined;

export const tierNumberFromString = (code: string | null | undefined): TierNumber | null =>
  TIERS.find((tier) => tierStringFromNumber(tier) === code) ?? null;

/** The tier tabs to show: none below the owned tier. */
export const visibleTiersFor = (owned: TierNumber | null): TierNumber[] =>
  TIERS.filter((tier) => tier >= (owned ?? 1));

/** The tab to open: the next tier up, if there is one. */
export const defaultSelectedTierTab = (owned: TierNumber | null): TierNumber =>
  TIERS.find((tier) => tier > (owned ?? 0)) ?? 3;

export const channelPermitsGifs = (state: {
  status: string;
  config?: { isEnabled?: boolean | null };
}): boolean => state.status === 'fetched' && state.config?.isEnabled === true;

/** The lowest tier above tier 1 that carries GIFs. */
export const cheapestGifTier = (
  tiers: Partial<Record<TierNumber, { hasGifs?: boolean | null }>>,
): TierNumber | null => TIERS.find((tier) => tier > 1 && tiers[tier]?.hasGifs) ?? null;
