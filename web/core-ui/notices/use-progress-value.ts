import { useEffect, useState } from 'react';
import type { ValueOf } from '../theme';

export const ProgressBarAnimationDirection = { Up: 'up', Down: 'down' } as const;
export type ProgressBarAnimationDirection = ValueOf<typeof ProgressBarAnimationDirection>;

export interface ProgressSettings {
  /** The progress from 0 to 100. With a direction, it is where the animation starts. */
  value?: number;
  /** How long the animation takes, in seconds. */
  animationDuration?: number;
  animationDirection?: ProgressBarAnimationDirection;
  paused?: boolean;
}

const ANNOUNCE_INTERVAL_MS = 500;

export const startOf = ({ value, animationDirection }: ProgressSettings) =>
  Math.min(Math.max(value ?? (animationDirection === 'up' ? 0 : 100), 0), 100);

export const targetOf = (direction: ProgressBarAnimationDirection) => (direction === 'up' ? 100 : 0);

/** The value that a progress bar tells screen readers. Any change of the settings, a pause included, starts it over. */
export function useProgressValue(settings: ProgressSettings): number {
  const { animationDuration, animationDirection, paused } = settings;
  const start = startOf(settings);
  const [animated, setAnimated] = useState<number>();

  useEffect(() => {
    if (!animationDuration || !animationDirection || paused) return;
    const startedAt = Date.now();
    const timer = setInterval(() => {
      const fraction = Math.min((Date.now() - startedAt) / 1000 / animationDuration, 1);
      setAnimated(start + (targetOf(animationDirection) - start) * fraction);
      if (fraction === 1) clearInterval(timer);
    }, ANNOUNCE_INTERVAL_MS);
    return () => {
      clearInterval(timer);
      setAnimated(undefined);
    };
  }, [start, animationDuration, animationDirection, paused]);

  return Math.round(animated ?? start);
}
