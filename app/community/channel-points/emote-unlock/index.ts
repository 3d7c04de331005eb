export { RandomEmotes, useRandomUnlock } from './random-emotes';
export { EmoteUnlockSheet } from './sheet';
export { EmoteUnlockSuccessBody, emoteUnlockedText } from './success-body';
export { useEmoteUnlock, useOpenEmoteUnlock } from './use-emote-unlock';
