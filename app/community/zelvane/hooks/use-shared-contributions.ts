import { useState } from 'react';
import { clock, useDeadline } from '#app/platform';
import { ZELVANE_CONTRIBUTIONS_DWELL_MS } from '../model';

interface SharedContributionsInput {
  isShared: boolean;
  hasContributions: boolean;
  levelUpActive: boolean;
  trainID: string;
}

/** True while the standings of a shared train show, which they do after each level-up. */
export function useZelvaneSharedContributions({
  isShared,
  hasContributions,
  levelUpActive,
  trainID,
}: SharedContributionsInput): boolean {
  const [seen, setSeen] = useState({ trainID, levelUpActive, endsAtMs: null as number | null });
  // Set during render, so that no other panel shows between the level-up and the standings.
  if (seen.trainID !== trainID || seen.levelUpActive !== levelUpActive) {
    const hasLevelUpEnded = seen.trainID === trainID && !levelUpActive;
    const isDue = hasLevelUpEnded && isShared && hasContributions;
    setSeen({
      trainID,
      levelUpActive,
      endsAtMs: isDue ? clock().now() + ZELVANE_CONTRIBUTIONS_DWELL_MS : null,
    });
  }

  useDeadline(seen.endsAtMs, () => setSeen({ ...seen, endsAtMs: null }));
  return seen.endsAtMs !== null;
}
