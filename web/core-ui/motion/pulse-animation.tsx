import './pulse-animation.css';
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';

const PULSE_MS = 400;

export interface PulseAnimationProps {
  /** The delay before the animation. Changing it after the mount doesn't move `onComplete`. */
  delayMs?: number;
  onComplete?: () => void;
  children?: ReactNode;
}

/** Grows and shrinks its content once, when it mounts. */
export function PulseAnimation({ delayMs, onComplete, children }: PulseAnimationProps) {
  const [totalMs] = useState(PULSE_MS + (delayMs ?? 0));
  const complete = useEffectEvent(() => onComplete?.());
  useEffect(() => {
    const timer = setTimeout(() => complete(), totalMs);
    return () => clearTimeout(timer);
  }, [totalMs]);

  return (
    <div
      className="pulse-animation"
      style={delayMs === undefined ? undefined : { animationDelay: `${delayMs}ms` }}
    >
      {children}
    </div>
  );
}
