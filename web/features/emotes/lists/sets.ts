import { emoteImageURL } from '#web/features/emote-images';
import type { PageTheme } from '#web/platform';
import { creatorEmoteDisplayName } from './smileys';

const SCALES = [1, 2, 3] as const;
const GLOBAL_SET_IDS = [457, 33, 42, 0];

type Maybe<T> = T | null | undefined;

interface RawEmote {
  id?: string | null;
  token?: string | null;
}

interface RawEmoteSet<Emote, Owner> {
  id?: string | null;
  emotes?: Maybe<readonly Maybe<Emote>[]>;
  owner?: Owner | null;
}

type Valid<Emote> = Emote & { id: string; token: string };
type WithSrcSet<Emote> = Emote & { displayName: string; srcSet: string };

interface EmoteSet<Emote> {
  id: string;
  emotes: Emote[];
}

const validEmotes = <Emote extends RawEmote>(emotes: readonly Maybe<Emote>[]) =>
  emotes.filter((emote): emote is Valid<Emote> => Boolean(emote?.id && emote.token));

const toInteger = (id: string) => Number.parseInt(id, 10);

export function withEmoteSrcSet<Emote extends Valid<RawEmote>>(
  emote: Emote,
  animated = true,
  theme: PageTheme = 'light',
): WithSrcSet<Emote> {
  const sources = SCALES.map((scale) => `${emoteImageURL(emote.id, scale, animated, theme)} ${scale}.0x`);
  return { ...emote, displayName: creatorEmoteDisplayName(emote), srcSet: sources.join(', ') };
}

export const emotesWithSrcSet = <Emote extends RawEmote>(
  emotes: readonly Maybe<Emote>[],
  animated = true,
  theme: PageTheme = 'light',
): WithSrcSet<Valid<Emote>>[] => validEmotes(emotes).map((emote) => withEmoteSrcSet(emote, animated, theme));

export const validEmoteSets = <Emote extends RawEmote>(
  sets: readonly Maybe<RawEmoteSet<Emote, unknown>>[],
): EmoteSet<Valid<Emote>>[] =>
  sets.flatMap((set) => (set?.id && set.emotes ? [{ id: set.id, emotes: validEmotes(set.emotes) }] : []));

/** The sets as a picker offers them: the newest emote of each first, and the global sets last. */
export function prepareEmoteSets<Emote extends RawEmote, Owner>(
  sets: readonly Maybe<RawEmoteSet<Emote, Owner>>[],
  animated: boolean,
): (EmoteSet<WithSrcSet<Valid<Emote>>> & { owner?: Owner })[] {
  const prepared = sets.flatMap((set) => {
    if (!set?.id || !set.emotes) return [];
    const emotes = emotesWithSrcSet(set.emotes, animated).sort(
      (a, b) => toInteger(b.id) - toInteger(a.id) || 0,
    );
    return [{ id: set.id, emotes, ...(set.owner ? { owner: set.owner } : {}) }];
  });
  const rankOf = ({ id }: { id: string }) => Number(GLOBAL_SET_IDS.includes(toInteger(id)));
  return prepared.sort((a, b) => rankOf(a) - rankOf(b));
}

/** The second URL of a `srcSet` with three entries; of any other, the first. */
export function middleSourceOf(srcSet: string): string {
  const pieces = srcSet.split(' ');
  return pieces[pieces.length === 6 ? 2 : 0] ?? '';
}
