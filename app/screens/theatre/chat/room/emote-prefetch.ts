import { useEffect, useState } from 'react';
import { Image } from 'react-native';
import { type EmoteImageOptions, makeEmoteURL } from '#app/emotes';

/** The most images prefetched for one emote style. */
export const PREFETCH_BUDGET = 200;
/**
 * How many of them load at the same time. An iPhone loads four images at once, in the order of their requests: the grid's
 * own would come last.
 */
export const PREFETCHES_AT_ONCE = 2;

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
  let waiting: string[] = [];
  let loadingCount = 0;
  let generation = '';

  async function load(url: string): Promise<void> {
    loadingCount++;
    const isLoaded = await prefetch(url).catch(() => false);
    loadingCount--;
    // A failed image may be prefetched again.
    if (!isLoaded) warm.delete(url);
    loadWaiting();
  }

  function loadWaiting(): void {
    for (const url of waiting.splice(0, PREFETCHES_AT_ONCE - loadingCount)) void load(url);
  }

  return function warmUp(options: EmoteImagePrefetchOptions): void {
    const { sections, recents = NO_EMOTES, theme, animated, scale, resetKey = '' } = options;
    const next = `${resetKey}${theme}${animated ? 'a' : 's'}`;
    if (next !== generation) {
      warm.clear();
      waiting = [];
    }
    generation = next;
    for (const { id } of [recents, ...sections.map(({ emotes }) => emotes)].flat()) {
      if (warm.size >= PREFETCH_BUDGET) break;
      const url = makeEmoteURL(id, { theme, animated, scale });
      if (warm.has(url)) continue;
      warm.add(url);
      waiting.push(url);
    }
    loadWaiting();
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
