import { useState } from 'react';
import { ProgressBar } from '#app/components';
import { clock } from '#app/platform';
import { type EventsBarCountdown, remainingFraction, remainingMs } from '../../events-bar';

interface SheetCountdownBarProps {
  countdown: EventsBarCountdown | null;
  accessibilityLabel: string;
  onComplete?(): void;
}

/** Drains over the time that was left when it mounted. Later changes of `countdown` don't restart it. */
export function SheetCountdownBar({ countdown, accessibilityLabel, onComplete }: SheetCountdownBarProps) {
  const [run] = useState(() => {
    const now = clock().now();
    const leftMs = countdown && countdown.durationMs > 0 ? remainingMs(countdown, now) : 0;
    return leftMs > 0 && { percent: remainingFraction(countdown, now) * 100, seconds: leftMs / 1000 };
  });
  if (!run) return null;
  return (
    <ProgressBar
      value={run.percent}
      size="xs"
      animationDirection="down"
      animationDuration={run.seconds}
      onAnimationEnd={onComplete}
      accessibilityLabel={accessibilityLabel}
      testID="events-bar-sheet-countdown"
    />
  );
}
