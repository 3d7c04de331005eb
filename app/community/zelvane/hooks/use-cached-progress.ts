import { useState } from 'react';
import type { ZelvanePayload } from '../../kernel';

/** The level and percentage to show. A level that arrives without a new status waits behind the old one, at 100. */
export function useZelvaneCachedProgress(
  level: number,
  progression: number,
  goal: number,
  status: ZelvanePayload['zelvaneStatus'],
): { level: number; progressPercent: number } {
  const [held, setHeld] = useState({ level, status });
  const isDue =
    status !== held.status ||
    (status === 'level_up' && level !== held.level) ||
    (held.level === 0 && level > 0);
  if (isDue) setHeld({ level, status });
  const shown = isDue ? level : held.level;
  if (goal <= 0) return { level: shown, progressPercent: 0 };
  const percent = shown === level ? Math.floor((progression * 100) / goal) : 100;
  return { level: shown, progressPercent: Math.min(100, Math.max(0, percent)) };
}
