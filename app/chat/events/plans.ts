/** The account that stands for everybody who gives anonymously. */
export const ANONYMOUS_GIFTER_ID = '274598607';

/** "2000" is tier 2. The Aurix plan, and whatever can't be read, is tier 1. */
export function subPlanTierNumber(plan: string): number {
  const tier = Math.floor(Number(plan) / 1000);
  return tier >= 1 && Number.isFinite(tier) ? tier : 1;
}

export const isBaselineCaughtReason = (reason: string): boolean => reason === 'baseline';
