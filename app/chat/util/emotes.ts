import { emoteDisplayToken } from '../smileys';

/** Indexes the emotes that a viewer may use by what is typed for them. */
export const buildEmoteTokenMap = <Emote extends { token: string }>(
  emotes: readonly Emote[],
): ReadonlyMap<string, Emote> => new Map(emotes.map((emote) => [emoteDisplayToken(emote.token), emote]));
