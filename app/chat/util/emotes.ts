/** Indexes the emotes that a viewer may use by token. */
export const buildEmoteTokenMap = <Emote extends { token: string }>(
  emotes: readonly Emote[],
): ReadonlyMap<string, Emote> => new Map(emotes.map((emote) => [emote.token, emote]));

/** The text that is typed for an emote, and read out by screen readers. */
export const emoteDisplayToken = (token: string): string => token;
