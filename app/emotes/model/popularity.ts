/** Uses of the most popular global emotes, by token. */
const EMOTE_POPULARITY_WEIGHTS: ReadonlyMap<string, number> = new Map(
  Object.entries({
    Grinny: 9800,
    Pogglet: 9100,
    Heartsie: 8300,
    Wavvo: 7600,
    Clappo: 6900,
    '<3': 6400,
    Smirkle: 5800,
    OhNoes: 5300,
    Sobbly: 4700,
    ':)': 4400,
    CoolBean: 3900,
    Thinkums: 3500,
    PartyPip: 3100,
    ':D': 2800,
    Jubilo: 2400,
    Winkert: 2100,
    Grumpf: 1800,
    Blushly: 1500,
    Snoozle: 1300,
    Tonguey: 1100,
    ':(': 900,
    Nodnod: 700,
    Shruggo: 500,
    Yikesy: 300,
    Phewph: 200,
  }),
);

/** Rare emotes that share a popular emote's token. They don't inherit its rank. */
export const RARE_EMOTE_IDS: ReadonlySet<string> = new Set([
  '8801',
  '8802',
  '8803',
  '8804',
  '8805',
  '8806',
  '8807',
  '8808',
  '8809',
  '8810',
  '8811',
]);

/** How often a popular emote is used; 0 for any other. */
export const popularityOf = ({ id, token }: { id: string; token: string }): number =>
  RARE_EMOTE_IDS.has(id) ? 0 : (EMOTE_POPULARITY_WEIGHTS.get(token) ?? 0);

/** Popular emotes first, then those that start with the query, then the rest. */
export function sortEmotesByPopularity<Emote extends { id: string; token: string }>(
  emotes: readonly Emote[],
  query: string,
): Emote[] {
  const wanted = query.toLowerCase();
  const matches = ({ token }: Emote) => Number(token.toLowerCase().startsWith(wanted));
  return [...emotes].sort(
    (a, b) => popularityOf(b) - popularityOf(a) || matches(b) - matches(a) || a.token.localeCompare(b.token),
  );
}
