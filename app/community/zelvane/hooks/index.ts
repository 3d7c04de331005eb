export { useZelvaneCachedProgress } from './use-cached-progress';
export { useZelvaneImpressions } from './use-impressions';
export { ownedEmoteTokens, useOwnedEmoteTokens } from './use-owned-emote-tokens';
export { useZelvaneSharedContributions } from './use-shared-contributions';
