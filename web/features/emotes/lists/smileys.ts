/*
 * Gives creator emotes their display name by passing the token to `emoteDisplayToken`.
 */
import { emoteDisplayToken } from '#app/chat/smileys';

export const creatorEmoteDisplayName = ({ token }: { token: string }): string => emoteDisplayToken(token);
