import type { ChestEmote } from '#app/chat';
import { LEGENDARY_TIER_ORDER, type LegendaryTier, legendaryTierFromWireRarity } from '#app/emotes';

export const MAX_SHOWN_CHEST_SHARE_EMOTES = 5;

/** Sorts a chest's emotes by rarity, the rarest last. */
export const sortChestShareEmotes = (emotes: readonly ChestEmote[]): ChestEmote[] => {
  const rankOf = ({ rarity }: ChestEmote) => LEGENDARY_TIER_ORDER[legendaryTierFromWireRarity(rarity)];
  return [...emotes].sort((a, b) => rankOf(a) - rankOf(b) || a.token.localeCompare(b.token));
};

/** The emotes reported in a chest line's impression. */
export const chestShareImpressionEmotes = (
  emotes: readonly ChestEmote[],
): { emoteID: string; emoteCode: string; tier: LegendaryTier }[] =>
  sortChestShareEmotes(emotes)
    .slice(-MAX_SHOWN_CHEST_SHARE_EMOTES)
    .map(({ id, token, rarity }) => ({
      emoteID: id,
      emoteCode: token,
      tier: legendaryTierFromWireRarity(rarity),
    }));
