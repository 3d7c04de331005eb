/*
 * Joins a season's emote pool with a catalogue of named collections, and yields sorted groups with
 * counts of owned and available emotes. The token is the link between the two: it gives an emote
 * its group, and its tier where the pool says UNKNOWN. The helpers at the end work from the
 * finished collection alone and don't go back to the season.
 */
import {
  LEGENDARY_TIER_ORDER,
  type LegendaryTier,
  RARITY_SEASON_COLLECTIONS,
  tierAtPosition,
} from '../rarity';
import type { LegendarySeason } from './documents';

/**
 * Shares one map with the collections' names, so no collection may have this name.
 */
export const UNGROUPED_KEY = '__ungrouped__';

/**
 * The order of `variantTokens` carries meaning, because a token's index decides its tier in
 * `buildTokenMetadata`.
 */
export interface CollectionDefinition {
  name: string;
  variantTokens: readonly string[];
  baseEmote?: { id: string; token: string };
}

interface TokenMetadata {
  collectionName: string;
  tier: LegendaryTier;
}

export interface CollectibleEmote {
  id: string;
  token: string;
  tier: LegendaryTier;
  isOwned: boolean;
}

export interface CollectionGroup {
  key: string;
  /** The collection's name; absent for the emotes that belong to no collection. */
  name?: string;
  emotes: CollectibleEmote[];
}

export interface LegendaryCollection {
  seasonID: string;
  seasonName: string;
  seasonImageURL?: string;
  /** The number of owned emotes. Like `totalCount`, it leaves out the base emotes, which everybody owns. */
  ownedCount: number;
  totalCount: number;
  groups: CollectionGroup[];
}

const LEGENDARY_EMOTE_COLLECTIONS: readonly CollectionDefinition[] = RARITY_SEASON_COLLECTIONS.map(
  ({ name, variants }) => {
    // A collection without an UNKNOWN variant gets no `baseEmote`, so nothing is added to its
    // group later.
    const base = variants.find(({ tier }) => tier === 'UNKNOWN');
    return {
      name,
      variantTokens: variants.map(({ token }) => token),
      ...(base && { baseEmote: { id: base.emoteID, token: base.token } }),
    };
  },
);

/**
 * A token listed in two collections belongs to the later one, since a `Map` keeps the last value
 * for a key.
 */
const buildTokenMetadata = (definitions: readonly CollectionDefinition[]): Map<string, TokenMetadata> =>
  new Map(
    definitions.flatMap(({ name, variantTokens }) =>
      variantTokens.map((token, position) => [
        token,
        { collectionName: name, tier: tierAtPosition(position) },
      ]),
    ),
  );

/**
 * Lowest tier first, the reverse of the claimed emotes' order. Equal tiers give 0, so the token
 * decides.
 */
const compareEmotesByTier = (a: CollectibleEmote, b: CollectibleEmote): number =>
  LEGENDARY_TIER_ORDER[a.tier] - LEGENDARY_TIER_ORDER[b.tier] || a.token.localeCompare(b.token);

/** Groups a season's emotes by the catalogue's collections. Null where no campaign runs. */
export function buildLegendaryEmoteCollection(
  season: LegendarySeason | null | undefined,
  definitions = LEGENDARY_EMOTE_COLLECTIONS,
): LegendaryCollection | null {
  if (!season?.campaign) return null;
  const metadata = buildTokenMetadata(definitions);
  const collected = new Map<string, CollectibleEmote[]>();
  const counted: CollectibleEmote[] = [];
  for (const { emote, tier: sentTier, isOwned } of season.emotePool ?? []) {
    // An entry without an emote, ID or token is neither shown nor counted.
    if (!emote?.id || !emote.token) continue;
    const known = metadata.get(emote.token);
    // The sent tier wins unless it is UNKNOWN. Then the catalogue's tier applies, and a token that
    // the catalogue lacks stays UNKNOWN.
    const tier = sentTier === 'UNKNOWN' ? (known?.tier ?? sentTier) : sentTier;
    // UNKNOWN marks a base emote only if the catalogue has the token. A stranger without a tier is
    // still counted, and keeps the ownership that was sent.
    const isBase = tier === 'UNKNOWN' && known !== undefined;
    const collectible = { id: emote.id, token: emote.token, tier, isOwned: isBase || isOwned };
    const key = known?.collectionName ?? UNGROUPED_KEY;
    collected.set(key, [...(collected.get(key) ?? []), collectible]);
    if (!isBase) counted.push(collectible);
  }

  const groups = definitions.map(({ name, baseEmote }): CollectionGroup => {
    const emotes = collected.get(name) ?? [];
    // The pool may leave out the base emote. Since it is added here, a collection that has one is
    // never dropped as empty below.
    if (baseEmote && !emotes.some(({ token }) => token === baseEmote.token))
      emotes.push({ ...baseEmote, tier: 'UNKNOWN', isOwned: true });
    return { key: name, name, emotes };
  });
  groups.push({ key: UNGROUPED_KEY, emotes: collected.get(UNGROUPED_KEY) ?? [] });
  // Has to follow the pushes above, or an added base emote would stay at the end of its group.
  for (const { emotes } of groups) emotes.sort(compareEmotesByTier);

  const { name, imageURL } = season.campaign;
  return {
    seasonID: season.id,
    seasonName: name,
    ...(imageURL && { seasonImageURL: imageURL }),
    ownedCount: counted.filter(({ isOwned }) => isOwned).length,
    totalCount: counted.length,
    groups: groups.filter(({ emotes }) => emotes.length > 0),
  };
}

export const collectibleStateFor = ({ isOwned }: CollectibleEmote): 'owned' | 'mystery' =>
  isOwned ? 'owned' : 'mystery';

/**
 * An empty collection is 0 percent; dividing by its total would give NaN.
 */
export const collectionCompletionPercent = ({ ownedCount, totalCount }: LegendaryCollection): number =>
  totalCount > 0 ? Math.round((ownedCount * 100) / totalCount) : 0;

/**
 * Includes the base emotes, which are marked as owned. Without a collection the set is empty.
 */
export const ownedTokensOf = (collection: LegendaryCollection | undefined): Set<string> =>
  new Set(
    collection?.groups.flatMap(({ emotes }) =>
      emotes.filter(({ isOwned }) => isOwned).map(({ token }) => token),
    ),
  );
