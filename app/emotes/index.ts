export { CHAT_EMOTE_SETS_QUERY, chatEmoteSetsOf, flattenEmoteSets } from './emote-sets';
export { EMOTE_SIZE, inlineEmoteScale, makeEmoteURL } from './images';
export { LEGENDARY_TIER_ORDER, type LegendaryTier, legendaryTierFromWireRarity } from './rarity';
