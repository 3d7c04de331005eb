export { addEmotesToChatEmoteSetsCache } from './cache-writers';
export { CHAT_EMOTE_SETS_QUERY, chatEmoteSetsOf, flattenEmoteSets, type PickerEmote } from './emote-sets';
export { useEmoteEntitlementsSync } from './entitlements';
export { recordSentEmotes, retrieveFrequentlyUsed } from './history';
export {
  CHANNEL_EMOTE_OFFERS_QUERY,
  type EmoteOffer,
  emoteOffersOf,
  lockedEmotesOf,
  withFollowerEmotes,
} from './offers';
export { popularityOf, sortEmotesByPopularity } from './popularity';
export {
  buildEmoteSections,
  buildModifiedEmotes,
  EMOTE_PICKER_CONTEXT,
  type EmotePickerContext,
  type EmoteSection,
  mergeLockedEmotesIntoSections,
  type SectionEmote,
} from './sections';
