import { useEffect, useState } from 'react';
import { Image } from 'react-native';
import { type EmoteImageOptions, makeEmoteURL } from '#app/emotes';

/** The most images prefetched for one emote style. */
export const PREFETCH_BUDGET = 200;

interface EmoteId {
  id: string;
}

export interface EmoteImagePrefetchOptions {
  sections: readonly { emotes: readonly EmoteId[] }[];
  recents?: readonly EmoteId[];
  theme: 'dark' | 'light';
  animated: boolean;
  /** The scale that the grid shows; an image of another scale wouldn't help it. */
  scale?: EmoteImageOptions['scale'];
  /** A key that restarts the prefetch when it changes. */
  resetKey?: string;
}

const NO_EMOTES: readonly EmoteId[] = [];

export function createEmoteWarmer(prefetch: (url: string) => Promise<boolean>) {
  const warm = new Set<string>();
  let generation = '';

  return function warmUp(options: EmoteImagePrefetchOptions): void {
    const { sections, recents = NO_EMOTES, theme, animated, scale, resetKey = '' } = options;
    const next = `${resetKey}${theme}${animated ? 'a' : 's'}`;
    if (next !== generation) warm.clear();
    generation = next;
    for (const { id } of [recents, ...sections.map(({ emotes }) => emotes)].flat()) {
      if (warm.size >= PREFETCH_BUDGET) return;
      const url = makeEmoteURL(id, { theme, animated, scale });
      if (warm.has(url)) continue;
      warm.add(url);
      // A failed image may be prefetched again.
      const forget = () => void warm.delete(url);
      prefetch(url).then((isLoaded) => isLoaded || forget(), forget);
    }
  };
}

/** Prefetches the images of emotes about to be shown, so that their grid has no gaps. */
export function useEmoteImagePrefetch(options: EmoteImagePrefetchOptions): void {
  const { sections, recents, theme, animated, scale, resetKey } = options;
  const [warmUp] = useState(() => createEmoteWarmer((url) => Image.prefetch(url)));
  useEffect(
    () => warmUp({ sections, recents, theme, animated, scale, resetKey }),
    [warmUp, sections, recents, theme, animated, scale, resetKey],
  );
}
