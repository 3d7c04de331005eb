export { EMOTE_SIZE, inlineEmoteScale, makeEmoteURL } from './images';
export {
  addEmotesToChatEmoteSetsCache,
  CHAT_EMOTE_SETS_QUERY,
  chatEmoteSetsOf,
  flattenEmoteSets,
} from './model';
export { LEGENDARY_TIER_ORDER, type LegendaryTier, legendaryTierFromWireRarity } from './rarity';
