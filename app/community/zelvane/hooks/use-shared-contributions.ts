import { useState } from 'react';
import { clock, useDeadline } from '#app/platform';
import { ZELVANE_CONTRIBUTIONS_DWELL_MS } from '../model';

interface SharedContributionsInput {
  isShared: boolean;
  hasContributions: boolean;
  /** When the running level-up ends; null without one. */
  levelUpEndsAtMs: number | null;
  trainID: string;
}

/**
 * True while the standings of a shared train show, which they do after each level-up. A card that was hidden learns late
 * that a level-up has ended, so the time counts from its end.
 */
export function useZelvaneSharedContributions({
  isShared,
  hasContributions,
  levelUpEndsAtMs,
  trainID,
}: SharedContributionsInput): boolean {
  const [seen, setSeen] = useState({ trainID, levelUpEndsAtMs, endsAtMs: null as number | null });
  // Set during render, so that no other panel shows between the level-up and the standings.
  if (seen.trainID !== trainID || seen.levelUpEndsAtMs !== levelUpEndsAtMs) {
    const hasLevelUpEnded = seen.trainID === trainID && levelUpEndsAtMs === null;
    const endsAtMs = (seen.levelUpEndsAtMs ?? 0) + ZELVANE_CONTRIBUTIONS_DWELL_MS;
    const isDue = hasLevelUpEnded && isShared && hasContributions && endsAtMs > clock().now();
    setSeen({ trainID, levelUpEndsAtMs, endsAtMs: isDue ? endsAtMs : null });
  }

  useDeadline(seen.endsAtMs, () => setSeen({ ...seen, endsAtMs: null }));
  return seen.endsAtMs !== null;
}
