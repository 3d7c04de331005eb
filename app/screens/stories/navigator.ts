import { useState } from 'react';

interface StoriesNavigatorOptions {
  creatorCount: number;
  /** The first creator's index. Read at mount only. */
  initialIndex: number;
  segmentsPerCreator: number;
  /** Called on a step past the first or the last creator. */
  onDismiss(): void;
}

/** Holds the creator and segment on show. A step to another creator always lands on their first segment. */
export function useStoriesNavigator(options: StoriesNavigatorOptions) {
  const { creatorCount, initialIndex, segmentsPerCreator, onDismiss } = options;
  const [{ creatorIndex, segment }, moveTo] = useState({
    creatorIndex: Math.max(0, Math.min(initialIndex, creatorCount - 1)),
    segment: 0,
  });

  function step(by: 1 | -1): void {
    const isWithin = (index: number, count: number) => index >= 0 && index < count;
    if (isWithin(segment + by, segmentsPerCreator)) moveTo({ creatorIndex, segment: segment + by });
    else if (isWithin(creatorIndex + by, creatorCount))
      moveTo({ creatorIndex: creatorIndex + by, segment: 0 });
    else onDismiss();
  }

  return { creatorIndex, segment, advance: () => step(1), rewind: () => step(-1) };
}
