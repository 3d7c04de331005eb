import { useState } from 'react';
import type { ZelvanePayload } from '../../kernel';

/**
 * The level and percentage to show. A level that arrives without a new status waits behind the old one, at 100, but not
 * once the card is at rest: the message with the status has been missed then.
 */
export function useZelvaneCachedProgress(
  level: number,
  progression: number,
  goal: number,
  status: ZelvanePayload['zelvaneStatus'],
  isAtRest: boolean,
): { level: number; progressPercent: number } {
  const [held, setHeld] = useState({ level, status });
  const isDue =
    status !== held.status ||
    (level !== held.level && (status === 'level_up' || isAtRest || held.level === 0));
  if (isDue) setHeld({ level, status });
  const shown = isDue ? level : held.level;
  if (goal <= 0) return { level: shown, progressPercent: 0 };
  const percent = shown === level ? Math.floor((progression * 100) / goal) : 100;
  return { level: shown, progressPercent: Math.min(100, Math.max(0, percent)) };
}
