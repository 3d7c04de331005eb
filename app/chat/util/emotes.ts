/** The emotes a viewer may use, by what they type for them. */
export const buildEmoteTokenMap = <Emote extends { token: string }>(
  emotes: readonly Emote[],
): ReadonlyMap<string, Emote> => new Map(emotes.map((emote) => [emote.token, emote]));

/** The text that stands for an emote where there is no picture. */
export const emoteDisplayToken = (token: string): string => token;
