import { useState } from 'react';
import { useRepeat } from '#app/platform';

/**
 * Counts the repeats of a question that the store has failed to answer: ask it anew whenever the number changes. `failedAt`
 * is the number at which the last answer was a failure. That goes on showing until the store has answered, unlike after the
 * viewer's own "Refresh".
 */
export function useStoreRepeats(failedAt: number | null): number {
  const [repeats, setRepeats] = useState(0);
  useRepeat(failedAt === repeats, () => setRepeats(repeats + 1));
  return repeats;
}
