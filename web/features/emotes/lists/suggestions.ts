/** How often emotes are used, by token. */
export type EmoteUsage = Readonly<Record<string, { count: number }>>;

/** The most used global emotes. */
export const topEmoteUsage: EmoteUsage = {
  Grinny: { count: 196_568_036 },
  Pogglet: { count: 151_204_377 },
  '<3': { count: 122_930_415 },
  Clappo: { count: 104_377_902 },
  '\\:-?\\)': { count: 91_845_260 },
  Wavvo: { count: 80_116_733 },
  Heartsie: { count: 71_502_948 },
  OhNoes: { count: 63_288_051 },
  '\\:-?D': { count: 56_740_619 },
  Sobbly: { count: 50_093_184 },
  Smirkle: { count: 44_671_527 },
  Thinkums: { count: 39_958_370 },
  CoolBean: { count: 35_412_806 },
  PartyPip: { count: 31_769_245 },
  Snoozle: { count: 28_305_992 },
  '\\:-?\\(': { count: 25_147_638 },
  Jubilo: { count: 22_586_114 },
  Grumpf: { count: 20_031_459 },
  Winkert: { count: 17_894_703 },
  Blushly: { count: 16_052_287 },
  Tonguey: { count: 15_721_540 },
  Nodnod: { count: 15_380_926 },
  Shruggo: { count: 15_012_473 },
  Yikesy: { count: 14_766_108 },
  Phewph: { count: 14_438_861 },
};

/**
 * These are ids and not tokens, so they play no part in the sorting below, which goes by token
 * alone.
 */
export const FEATURED_EMOTE_IDS: readonly string[] = [
  '354',
  '49106',
  '4339',
  '25',
  '55338',
  '70433',
  '1902',
  '68856',
  '81103',
  '76171',
  '27509',
];

/** The first emote of each token, in order. */
export function uniqueEmotesByToken<Emote extends { token: string }>(emotes: readonly Emote[]): Emote[] {
  // A Map iterates in the order in which its keys were first set, so the result follows the first
  // appearances.
  const byToken = new Map<string, Emote>();
  // Without the `has` check, a later emote would replace the earlier one of the same token.
  for (const emote of emotes) if (!byToken.has(emote.token)) byToken.set(emote.token, emote);
  return [...byToken.values()];
}

/** The emotes of `usage` by their count, matching or not; then those that begin with the prefix; then the rest. */
export function sortEmoteSuggestions<Emote extends { token: string }>(
  emotes: readonly Emote[],
  prefix: string,
  usage: EmoteUsage = topEmoteUsage,
): Emote[] {
  // An empty prefix matches every token, which leaves `rest` empty.
  const start = prefix.toLowerCase();
  const popular: Emote[] = [];
  const matching: Emote[] = [];
  const rest: Emote[] = [];
  for (const emote of emotes) {
    // Usage is tested before the prefix, so a popular emote is never in `matching`. The
    // own-property check keeps a token such as "constructor" from counting as popular through the
    // prototype.
    if (Object.hasOwn(usage, emote.token)) popular.push(emote);
    else (emote.token.toLowerCase().startsWith(start) ? matching : rest).push(emote);
  }
  const countOf = ({ token }: Emote) => usage[token]?.count ?? 0;
  const byToken = (a: Emote, b: Emote) => a.token.localeCompare(b.token);
  // With prefix "gr", the tokens Grumpf, zed, Clappo and grape become Clappo (104 million), Grumpf
  // (20 million), grape, zed. The sorts work in place, but only on the local arrays, so the
  // caller's list keeps its order.
  return [
    ...popular.sort((a, b) => countOf(b) - countOf(a)),
    ...matching.sort(byToken),
    ...rest.sort(byToken),
  ];
}
