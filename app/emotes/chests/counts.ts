/** Unopened emote chests by kind. */
export interface ChestCounts {
  paidCount: number;
  freeCount: number;
  /** The first-time chest: 0 or 1. */
  ftueCount: number;
}

export interface ChestInventoryEntry {
  chestType: string | null;
  unopenedCount: number;
}

export const NO_CHESTS: ChestCounts = Object.freeze({ paidCount: 0, freeCount: 0, ftueCount: 0 });

/** Rounds a count down. Anything but a positive finite number becomes 0. */
export const toCount = (value: number): number =>
  Number.isFinite(value) ? Math.max(0, Math.floor(value)) : 0;

const normalized = (countOf: (kind: keyof ChestCounts) => number): ChestCounts => ({
  paidCount: toCount(countOf('paidCount')),
  freeCount: toCount(countOf('freeCount')),
  ftueCount: Math.min(1, toCount(countOf('ftueCount'))),
});

export const addChestCounts = (a: ChestCounts, b: ChestCounts): ChestCounts =>
  normalized((kind) => a[kind] + b[kind]);

export const subtractChestCounts = (a: ChestCounts, b: ChestCounts): ChestCounts =>
  normalized((kind) => a[kind] - b[kind]);

/** The chests that a grant contains; none for an unknown chest type. */
export function chestCountsFromGrant(chestType: string | null, chestsGranted: number): ChestCounts {
  const count = Math.max(0, chestsGranted);
  return {
    paidCount: chestType === 'PAID' ? count : 0,
    freeCount: chestType === 'FREE' ? count : 0,
    ftueCount: chestType === 'FTUE' ? Math.min(1, count) : 0,
  };
}

export const chestCountsFromInventory = (entries: readonly ChestInventoryEntry[]): ChestCounts =>
  entries.reduce(
    (sum, { chestType, unopenedCount }) =>
      addChestCounts(sum, chestCountsFromGrant(chestType, toCount(unopenedCount))),
    NO_CHESTS,
  );

export const totalChests = ({ paidCount, freeCount, ftueCount }: ChestCounts): number =>
  paidCount + freeCount + ftueCount;

export const hasChestsToOpen = ({ paidCount, freeCount, ftueCount }: ChestCounts): boolean =>
  paidCount > 0 || freeCount > 0 || ftueCount > 0;

/** Which chest a banner shows, and how many. The first-time chest counts as premium. */
export function chestBannerChestsFor(
  counts: ChestCounts,
): { tier: 'premium' | 'free'; count: number } | null {
  const { paidCount, freeCount, ftueCount } = normalized((kind) => counts[kind]);
  if (paidCount + ftueCount > 0) return { tier: 'premium', count: paidCount + ftueCount };
  return freeCount > 0 ? { tier: 'free', count: freeCount } : null;
}
