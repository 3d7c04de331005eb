import { type LegendaryTier, RARITY_SEASON_COLLECTIONS, tierAtPosition } from '#app/emotes/rarity';

export interface LegendaryParent {
  kind: 'parent';
  id: string;
  token: string;
}

interface VariantRow {
  parent: LegendaryParent;
  /** The ids of the variants in rising rarity, from UNCOMMON to DIVINE. */
  variantIDs: readonly string[];
}

export interface LegendaryVariantTable {
  byID: ReadonlyMap<string, { parent: LegendaryParent; tier: LegendaryTier }>;
  parents: readonly LegendaryParent[];
}

function indexRows(rows: readonly VariantRow[]): LegendaryVariantTable {
  const variants = rows.flatMap(({ parent, variantIDs }) =>
    variantIDs.map((id, index) => [id, { parent, tier: tierAtPosition(index + 1) }] as const),
  );
  return {
    byID: new Map(variants),
    parents: [...new Map(rows.map(({ parent }) => [parent.id, parent])).values()],
  };
}

/** The app's rarity catalogue, indexed by variant. */
export const legendaryEmoteVariants = indexRows(
  RARITY_SEASON_COLLECTIONS.flatMap(({ variants: [base, ...variants] }): VariantRow[] =>
    base
      ? [
          {
            parent: { kind: 'parent', id: base.emoteID, token: base.token },
            variantIDs: variants.map(({ emoteID }) => emoteID),
          },
        ]
      : [],
  ),
);

export const legendaryVariantParent = (
  variantID: string,
  table = legendaryEmoteVariants,
): LegendaryParent | null => table.byID.get(variantID)?.parent ?? null;

/** The service's tier where it names one, else the table's. */
export const legendaryVariantTier = (
  tier: LegendaryTier | null | undefined,
  variantID: string,
  table = legendaryEmoteVariants,
): LegendaryTier => (tier && tier !== 'UNKNOWN' ? tier : (table.byID.get(variantID)?.tier ?? 'UNKNOWN'));
