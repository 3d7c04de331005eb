import { isRecord } from '#app/platform';
import type { EmoteUse } from '#app/settings';

/** The emotes that the viewer has sent on this device, by id. */
export type EmoteHistory = Readonly<Record<string, EmoteUse>>;

type TypedEmote = Pick<EmoteUse, 'id' | 'token'>;

const FREQUENTLY_USED_LIMIT = 24;
/** The most emotes to remember. Which of them the viewer can use differs by channel. */
const MAX_REMEMBERED = 500;

/** Global emotes that fill a short history. The last one is offered first. */
export const RECOMMENDED_EMOTES: readonly TypedEmote[] = [
  { id: '36', token: 'Thinkums' },
  { id: '31', token: 'Sobbly' },
  { id: '37', token: 'PartyPip' },
  { id: '32', token: 'CoolBean' },
  { id: '28', token: 'OhNoes' },
  { id: '30', token: 'Smirkle' },
  { id: '35', token: 'Clappo' },
  { id: '26', token: 'Wavvo' },
  { id: '27', token: 'Heartsie' },
  { id: '33', token: 'Pogglet' },
  { id: '25', token: 'Grinny' },
];

/** Whether a stored entry is valid. It can be damaged, or carried over from the host in another shape. */
const isEmoteUse = (entry: unknown): entry is EmoteUse =>
  isRecord(entry) &&
  typeof entry.token === 'string' &&
  Number.isFinite(entry.uses) &&
  Number.isFinite(entry.lastUpdatedAt);

export function recordEmoteUse(history: EmoteHistory, { id, token }: TypedEmote, time: number): EmoteHistory {
  const before = history[id];
  const uses = isEmoteUse(before) ? before.uses + 1 : 1;
  return { ...history, [id]: { id, token, uses, lastUpdatedAt: time } };
}

/** Forgets the emotes that were last sent the longest ago. */
function withoutOldest(history: EmoteHistory): EmoteHistory {
  const entries = Object.entries(history);
  if (entries.length <= MAX_REMEMBERED) return history;
  entries.sort(([, a], [, b]) => b.lastUpdatedAt - a.lastUpdatedAt);
  return Object.fromEntries(entries.slice(0, MAX_REMEMBERED));
}

/** Counts each emote in a sent text. Returns the same history if the text has none. */
export const recordSentEmotes = (
  history: EmoteHistory,
  text: string,
  emotesByToken: ReadonlyMap<string, TypedEmote>,
  time: number,
): EmoteHistory => {
  const sent = text.split(/\s+/).flatMap((word) => emotesByToken.get(word) ?? []);
  if (sent.length === 0) return history;
  return withoutOldest(sent.reduce((next, emote) => recordEmoteUse(next, emote, time), history));
};

/** The available emotes that the viewer sends most, followed by the recommended ones. */
export function retrieveFrequentlyUsed<Emote extends TypedEmote>(
  history: EmoteHistory,
  available: readonly Emote[],
  limit = FREQUENTLY_USED_LIMIT,
): Emote[] {
  const availableByToken = new Map(available.map((emote) => [emote.token, emote]));
  const uses = [
    ...RECOMMENDED_EMOTES.map((emote, index) => ({ ...emote, uses: 0, lastUpdatedAt: index })),
    ...Object.values(history).filter(isEmoteUse),
  ];
  return [...new Map(uses.map((use) => [use.token, use])).values()]
    .sort((a, b) => b.uses - a.uses || b.lastUpdatedAt - a.lastUpdatedAt)
    .flatMap(({ token }) => availableByToken.get(token) ?? [])
    .slice(0, limit);
}
