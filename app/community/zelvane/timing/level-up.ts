import { useState } from 'react';
import { clock } from '#app/platform';
import { useCardDeadline } from './use-card-deadline';

export const LEVEL_UP_CONFETTI_MS = 17_050;
export const LEVEL_UP_COMMUNITY_MS = 23_050;
export const LEVEL_UP_MYTHIC_MS = 23_050;

export interface ZelvaneLevelUp {
  active: boolean;
  completedLevel: number | null;
  endsAtMs: number | null;
}

interface Seen {
  trainId: string;
  level: number;
  /** As of the last change of level: the level-up that unlocks the reward has the usual length. */
  communityReached: boolean;
  /** Further rises keep `endsAtMs`. */
  celebration: { completedLevel: number; endsAtMs: number } | null;
}

/**
 * Active for a while after the level rises. A further rise moves `completedLevel` on, but not the end. A card that was
 * hidden renders the new level late, so the time counts from `risenAtMs`.
 */
export function useZelvaneLevelUp(
  level: number,
  trainId: string,
  communityReached = false,
  mythic = false,
  risenAtMs = clock().now(),
): ZelvaneLevelUp {
  const [held, setHeld] = useState<Seen>({ trainId, level, communityReached, celebration: null });
  let seen = held;
  if (held.trainId !== trainId || !Object.is(held.level, level)) {
    let celebration = held.trainId === trainId ? held.celebration : null;
    if (held.trainId === trainId && level > held.level) {
      const usualMs = held.communityReached ? LEVEL_UP_COMMUNITY_MS : LEVEL_UP_CONFETTI_MS;
      const endsAtMs = celebration?.endsAtMs ?? risenAtMs + (mythic ? LEVEL_UP_MYTHIC_MS : usualMs);
      celebration = endsAtMs > clock().now() ? { completedLevel: held.level, endsAtMs } : null;
    }
    seen = { trainId, level, communityReached, celebration };
    setHeld(seen);
  }

  useCardDeadline(seen.celebration?.endsAtMs, () => setHeld((last) => ({ ...last, celebration: null })));
  const { completedLevel = null, endsAtMs = null } = seen.celebration ?? {};
  return { active: endsAtMs !== null, completedLevel, endsAtMs };
}

export const useZelvaneLevelUpConfetti = (level: number, trainId: string, risenAtMs?: number): boolean =>
  useZelvaneLevelUp(level, trainId, false, false, risenAtMs).active;
