export { RandomEmotes, useRandomUnlock } from './random-emotes';
export { EmoteUnlockSheet } from './sheet';
export { EmoteUnlockSuccessBody } from './success-body';
export { useEmoteUnlock } from './use-emote-unlock';
