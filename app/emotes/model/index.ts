export { addEmotesToChatEmoteSetsCache } from './cache-writers';
export { CHAT_EMOTE_SETS_QUERY, chatEmoteSetsOf, flattenEmoteSets } from './emote-sets';
