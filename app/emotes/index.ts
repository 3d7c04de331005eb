export { EMOTE_SIZE, inlineEmoteScale, makeEmoteURL } from './images';
export {
  addEmotesToChatEmoteSetsCache,
  buildEmoteSections,
  buildModifiedEmotes,
  CHANNEL_EMOTE_OFFERS_QUERY,
  CHAT_EMOTE_SETS_QUERY,
  chatEmoteSetsOf,
  emoteOffersOf,
  flattenEmoteSets,
  lockedEmotesOf,
  mergeLockedEmotesIntoSections,
  type PickerEmote,
  recordSentEmotes,
  retrieveFrequentlyUsed,
  sortEmotesByPopularity,
  useEmoteEntitlementsSync,
  withFollowerEmotes,
} from './model';
export { LEGENDARY_TIER_ORDER, type LegendaryTier, legendaryTierFromWireRarity } from './rarity';
