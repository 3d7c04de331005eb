/** "UNKNOWN" is the emote that a legendary collection begins with; the others are its variants. */
export type LegendaryTier = 'UNKNOWN' | 'UNCOMMON' | 'RARE' | 'EPIC' | 'DIVINE';

export const LEGENDARY_TIER_ORDER: Readonly<Record<LegendaryTier, number>> = {
  UNKNOWN: 0,
  UNCOMMON: 1,
  RARE: 2,
  EPIC: 3,
  DIVINE: 4,
};

/** Reads the rarity that a chat line names, in any letter case. */
export function legendaryTierFromWireRarity(rarity: string): LegendaryTier {
  const tier = rarity.toUpperCase();
  return Object.hasOwn(LEGENDARY_TIER_ORDER, tier) ? (tier as LegendaryTier) : 'UNKNOWN';
}
