import { useEffect, useState } from 'react';
import { Image } from 'react-native';
import { makeEmoteURL } from '#app/emotes';

/** The most pictures that are loaded ahead for one look of the emotes. */
export const PREFETCH_BUDGET = 200;

interface EmoteId {
  id: string;
}

export interface EmoteImagePrefetchOptions {
  sections: readonly { emotes: readonly EmoteId[] }[];
  recents?: readonly EmoteId[];
  theme: 'dark' | 'light';
  animated: boolean;
  /** Another one begins anew. */
  resetKey?: string;
}

const NO_EMOTES: readonly EmoteId[] = [];

export function createEmoteWarmer(prefetch: (url: string) => Promise<boolean>) {
  const warm = new Set<string>();
  let generation = '';

  return function warmUp(options: EmoteImagePrefetchOptions): void {
    const { sections, recents = NO_EMOTES, theme, animated, resetKey = '' } = options;
    const next = `${resetKey}${theme}${animated ? 'a' : 's'}`;
    if (next !== generation) warm.clear();
    generation = next;
    for (const { id } of [recents, ...sections.map(({ emotes }) => emotes)].flat()) {
      if (warm.size >= PREFETCH_BUDGET) return;
      const url = makeEmoteURL(id, { theme, animated });
      if (warm.has(url)) continue;
      warm.add(url);
      // One that failed may be asked for again.
      const forget = () => void warm.delete(url);
      prefetch(url).then((isLoaded) => isLoaded || forget(), forget);
    }
  };
}

/** Loads the pictures of emotes that are about to be shown, so that their grid has no holes. */
export function useEmoteImagePrefetch(options: EmoteImagePrefetchOptions): void {
  const { sections, recents, theme, animated, resetKey } = options;
  const [warmUp] = useState(() => createEmoteWarmer((url) => Image.prefetch(url)));
  useEffect(
    () => warmUp({ sections, recents, theme, animated, resetKey }),
    [warmUp, sections, recents, theme, animated, resetKey],
  );
}
