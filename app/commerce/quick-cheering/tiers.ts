import type { CheerOption } from '../cheermotes';

const QUICK_CHEER_DEFAULT_ZIBS = 100;
const QUICK_CHEER_FILL_TIER_ZIBS = 500;

export interface CheermoteTier extends Pick<CheerOption, 'imageURLDark' | 'imageURLLight' | 'color'> {
  zibs: number;
}

/** A cheermote and the amounts that it is offered at. */
export interface CheermoteGroup {
  prefix: string;
  /** The amounts on offer, ascending; never empty. */
  tiers: readonly CheermoteTier[];
}

type TierOption = Pick<CheerOption, 'prefix' | 'amount' | 'imageURLDark' | 'imageURLLight' | 'color'>;

const byAmount = (a: CheermoteTier, b: CheermoteTier) => a.zibs - b.zibs;

/** One ladder for each prefix. The highest tier within the minimum is lifted to it, and lower ones are dropped. */
export function groupCheerOptions(options: readonly TierOption[], minimum: number): CheermoteGroup[] {
  const ladders = new Map<string, CheermoteTier[]>();
  for (const { prefix, amount: zibs, imageURLDark, imageURLLight, color } of options) {
    if (prefix)
      ladders.set(prefix, [...(ladders.get(prefix) ?? []), { zibs, imageURLDark, imageURLLight, color }]);
  }
  return [...ladders].map(([prefix, tiers]) => ({
    prefix,
    tiers: tiers
      .sort(byAmount)
      .filter((_tier, index) => (tiers[index + 1]?.zibs ?? Infinity) > minimum)
      .map((tier) => (tier.zibs < minimum ? { ...tier, zibs: minimum } : tier)),
  }));
}

/** Adds a tier of 500, with the art of the tier below it, to each ladder that skips that amount. */
export function addFillTier(groups: readonly CheermoteGroup[], minimum: number): CheermoteGroup[] {
  const zibs = QUICK_CHEER_FILL_TIER_ZIBS;
  if (minimum > zibs) return [...groups];
  return groups.map((group) => {
    const next = group.tiers.findIndex((tier) => tier.zibs >= zibs);
    const below = group.tiers[next - 1];
    if (!below || group.tiers[next]?.zibs === zibs) return group;
    return { ...group, tiers: [...group.tiers, { ...below, zibs }].sort(byAmount) };
  });
}

/** The amount nearest to 100; of two, the lower one. */
export function defaultTierZibs({ tiers }: CheermoteGroup): number | null {
  const distance = (zibs: number) => Math.abs(zibs - QUICK_CHEER_DEFAULT_ZIBS);
  return tiers.reduce<number | null>(
    (best, { zibs }) => (best === null || distance(zibs) < distance(best) ? zibs : best),
    null,
  );
}

export const openingTierZibs = ({ tiers }: CheermoteGroup): number | null =>
  tiers.find(({ zibs }) => zibs === QUICK_CHEER_FILL_TIER_ZIBS)?.zibs ?? null;

/** The amount that is charged: a total below the channel's minimum is sent as the minimum. */
export const effectiveZibs = (total: number, minimum: number): number => Math.max(total, minimum);

/** A quick cheer is a single token, so it must meet both of the channel's minimums. */
export const channelMinimumZibs = (cheerMinimum: number, emoteMinimum: number): number =>
  Math.max(cheerMinimum, emoteMinimum);

export const toStaticCheermoteUrl = (url: string | null): string | null =>
  url?.replace('/animated/', '/static/').replace(/\.gif(?=\?|$)/, '.png') ?? null;

const LARGEST_BUNDLE = 11_500;
const ZIBS_BUNDLE_SIZES = [95, 245, 510, 1050, 2750, 5550, LARGEST_BUNDLE];

/** The smallest bundle size that covers an amount, or else the largest. */
export const getForYouZibsBundle = (zibs: number): number =>
  ZIBS_BUNDLE_SIZES.find((size) => size >= zibs) ?? LARGEST_BUNDLE;
