import type { LegendaryTier } from '#app/emotes/rarity';
import type { LegendarySeason } from './queries';
import {
  type LegendaryParent,
  legendaryEmoteVariants,
  legendaryVariantParent,
  legendaryVariantTier,
} from './variants';

const TIER_ORDER: Record<LegendaryTier, number> = { UNCOMMON: 1, RARE: 2, EPIC: 3, DIVINE: 4, UNKNOWN: 5 };

export interface LegendaryVariant {
  kind: 'variant';
  id: string;
  token: string;
  tier: LegendaryTier;
  isOwned: boolean;
}

export interface LegendaryCollection {
  seasonID: string;
  seasonName: string;
  seasonImageURL: string | null;
  /** Both counts include the emotes that belong to no group. */
  ownedCount: number;
  totalCount: number;
  groups: { parent: LegendaryParent; emotes: LegendaryVariant[] }[];
}

const byTierThenToken = (a: LegendaryVariant, b: LegendaryVariant) =>
  TIER_ORDER[a.tier] - TIER_ORDER[b.tier] || a.token.localeCompare(b.token);

/** The season's emotes under their parents. Null for a season without a campaign. */
export function buildLegendaryCollection(
  season: LegendarySeason,
  newlyOwnedIDs: readonly string[],
): LegendaryCollection | null {
  const { campaign, emotePool } = season;
  if (!campaign) return null;
  const variants = (emotePool ?? []).flatMap(({ emote, tier, isOwned }): LegendaryVariant[] => {
    if (!emote?.id || !emote.token) return [];
    const { id, token } = emote;
    return [
      {
        kind: 'variant',
        id,
        token,
        tier: legendaryVariantTier(tier, id),
        isOwned: isOwned || newlyOwnedIDs.includes(id),
      },
    ];
  });
  const groups = legendaryEmoteVariants.parents.map((parent) => ({
    parent,
    emotes: variants.filter(({ id }) => legendaryVariantParent(id)?.id === parent.id).sort(byTierThenToken),
  }));
  return {
    seasonID: season.id,
    seasonName: campaign.name,
    seasonImageURL: campaign.imageURL ?? null,
    ownedCount: variants.filter(({ isOwned }) => isOwned).length,
    totalCount: variants.length,
    groups: groups.filter(({ emotes }) => emotes.length > 0),
  };
}

export function countUnopenedChests(season: LegendarySeason | null | undefined) {
  const countOf = (...types: string[]) =>
    (season?.userProgress?.chestInventory ?? [])
      .filter(({ chestType }) => types.includes(chestType))
      .reduce((sum, { unopenedCount }) => sum + unopenedCount, 0);
  return { premiumCount: countOf('PAID', 'FTUE'), freeCount: countOf('FREE') };
}
