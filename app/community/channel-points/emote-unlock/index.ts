export { useRandomEmoteEmptyState } from './empty-states';
export { EmoteUnlockSheet } from './sheet';
export { EmoteUnlockSuccessBody } from './success-body';
export { useEmoteUnlock } from './use-emote-unlock';
