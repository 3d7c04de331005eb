import { endpoints } from '#app/platform';

/** "UNKNOWN" is the emote that a legendary collection begins with; the others are its variants. */
export type LegendaryTier = 'UNKNOWN' | 'UNCOMMON' | 'RARE' | 'EPIC' | 'DIVINE';

export const LEGENDARY_TIER_ORDER: Readonly<Record<LegendaryTier, number>> = {
  UNKNOWN: 0,
  UNCOMMON: 1,
  RARE: 2,
  EPIC: 3,
  DIVINE: 4,
};

const TIERS: readonly LegendaryTier[] = ['UNKNOWN', 'UNCOMMON', 'RARE', 'EPIC', 'DIVINE'];

/** The tier of the variant at a position of its collection. */
export const tierAtPosition = (position: number): LegendaryTier => TIERS[position] ?? 'UNKNOWN';

/** Converts the tier number of a chest's emote. These numbers count from 1, the base emote. */
export const legendaryTierFromChestTier = (chestTier: number): LegendaryTier => tierAtPosition(chestTier - 1);

/** Reads the rarity that a chat line names, in any letter case. */
export function legendaryTierFromWireRarity(rarity: string): LegendaryTier {
  const tier = rarity.toUpperCase();
  return Object.hasOwn(LEGENDARY_TIER_ORDER, tier) ? (tier as LegendaryTier) : 'UNKNOWN';
}

/** The tiers' colours, light enough for text on the dark prompt. */
const TIER_COLORS: Partial<Record<LegendaryTier, string>> = {
  UNCOMMON: '#4cc38a',
  RARE: '#5aa9ff',
  EPIC: '#c58bff',
  DIVINE: '#ffc247',
};
const BASE_BORDER_COLOR = '#8f8a9c';

export const rarityAccentColor = (tier: LegendaryTier): string | null => TIER_COLORS[tier] ?? null;

export const rarityBorderColor = (tier: LegendaryTier): string => TIER_COLORS[tier] ?? BASE_BORDER_COLOR;

export const rarityBannerImageURL = (tier: LegendaryTier): string | null =>
  tier === 'UNKNOWN'
    ? null
    : `${endpoints().staticAssets}/dravenne-static-assets/emote-rarity-banner-${tier.toLowerCase()}.png`;

export interface RarityVariant {
  emoteID: string;
  token: string;
  tier: LegendaryTier;
}

export interface RaritySeasonCollection {
  name: string;
  /** The base emote, then its variants in rising rarity. */
  variants: readonly RarityVariant[];
}

const SUFFIXES = ['', 'Moss', 'Frost', 'Dusk', 'Sun'];

const collectionOf = (name: string, firstEmoteId: number): RaritySeasonCollection => ({
  name,
  variants: SUFFIXES.map((suffix, position) => ({
    emoteID: String(firstEmoteId + position),
    token: name + suffix,
    tier: tierAtPosition(position),
  })),
});

export const RARITY_SEASON_COLLECTIONS: readonly RaritySeasonCollection[] = [
  collectionOf('Wickling', 881_010),
  collectionOf('Burrowby', 881_020),
  collectionOf('Tuftle', 881_030),
  collectionOf('Glimmet', 881_040),
  collectionOf('Puddock', 881_050),
  collectionOf('Snerrow', 881_060),
  collectionOf('Fennip', 881_070),
  collectionOf('Dozelet', 881_080),
  collectionOf('Crumbin', 881_090),
  collectionOf('Quibbet', 881_100),
];

const VARIANTS_BY_TOKEN = new Map(
  RARITY_SEASON_COLLECTIONS.flatMap(({ variants }) =>
    variants.map(({ token }) => [token, variants] as const),
  ),
);

/** All variants of a token's collection, its own included. */
export const raritySiblings = (token: string): readonly RarityVariant[] | null =>
  VARIANTS_BY_TOKEN.get(token) ?? null;

/** Splits a variant's token into its collection's base token and the rest. Null for a token of no collection. */
export function rarityNameParts(token: string) {
  const variants = raritySiblings(token);
  const tier = variants?.find((variant) => variant.token === token)?.tier;
  if (!tier) return null;
  const baseToken = variants?.[0]?.token;
  const base = baseToken && token.startsWith(baseToken) ? baseToken : token;
  return { base, suffix: token.slice(base.length), tier, accentColor: rarityAccentColor(tier) };
}

export function splitRarityToken(token: string): { base: string; suffix: string } {
  const { base = token, suffix = '' } = rarityNameParts(token) ?? {};
  return { base, suffix };
}

export const baseEmoteName = (token: string): string => splitRarityToken(token).base;
