import { useEffect, useState } from 'react';
import { clock } from '#app/platform';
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
  const [seen, setSeen] = useState({ trainID, levelUpActive, isShowing: false });
  // Set during render, so that no other panel shows between the level-up and the standings.
  if (seen.trainID !== trainID || seen.levelUpActive !== levelUpActive) {
    const hasLevelUpEnded = seen.trainID === trainID && !levelUpActive;
    setSeen({ trainID, levelUpActive, isShowing: hasLevelUpEnded && isShared && hasContributions });
  }

  useEffect(() => {
    if (!seen.isShowing) return;
    const timer = clock().setTimeout(
      () => setSeen({ ...seen, isShowing: false }),
      ZELVANE_CONTRIBUTIONS_DWELL_MS,
    );
    return () => clock().clearTimeout(timer);
  }, [seen]);

  return seen.isShowing;
}
