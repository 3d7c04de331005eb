/*
 * Walks through a card's thumbnail URLs, moving on at each error and ending as failed after the
 * last. While failed, a repeated check starts the walk over once a picture can load. The state is
 * keyed by the joined URLs, which ties it to one list.
 */
import { canLoadPicture } from '#app/components';
import { useKeyedState, useRepeat } from '#app/platform';
import type { RecapsShelfItem } from '../data';

interface Walk {
  index: number;
  status: 'loading' | 'loaded' | 'failed';
}

const START: Walk = { index: 0, status: 'loading' };

/** Tries a card's thumbnails one after the other. Give the image `imageKey` as its key. */
export function useRecapsShelfCardThumbnail({ thumbnailUrl, thumbnailFallbackUrls = [] }: RecapsShelfItem) {
  // Duplicates are dropped, so a URL that failed isn't tried twice in one walk. Without a main
  // thumbnail the fallbacks are ignored too.
  const candidates = thumbnailUrl === null ? [] : [...new Set([thumbnailUrl, ...thumbnailFallbackUrls])];
  const key = candidates.join('\n');
  const [{ index, status }, setWalk] = useKeyedState(key, START);
  const failed = status === 'failed';
  useRepeat(
    failed,
    async () => {
      if (await canLoadPicture(candidates)) setWalk(START);
    },
    { canWait: true },
  );

  /** Ignores the late events of an image that was replaced. */
  const update = (changes: Partial<Walk>) =>
    setWalk((walk) => (walk.index === index ? { ...walk, ...changes } : walk));
  return {
    src: candidates[index],
    failed,
    settled: thumbnailUrl === null || status !== 'loading',
    imageKey: `${key}#${index}`,
    onLoad: () => status !== 'loaded' && update({ status: 'loaded' }),
    // With three candidates, an error at index 1 moves on to 2, and an error at 2 ends the walk.
    onError: () => update(index + 1 < candidates.length ? { index: index + 1 } : { status: 'failed' }),
  };
}
