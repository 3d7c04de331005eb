export { CoStreamingAllowlistUserSearch } from './allowlist-user-search';
export { BROADCAST_LANGUAGES, findBroadcastLanguage, getSortedBroadcastLanguages } from './languages';
export type { FoundUser } from './use-user-search';
