import { useState } from 'react';
import { clock, createViewerStore, useDeadline } from '#app/platform';

/** The viewer's sleep timer. It runs on when they change the channel. */
export const useSleepTimer = createViewerStore<{
  /** When it stops the video, in epoch milliseconds. */
  endsAt: number | null;
}>(() => ({ endsAt: null }));

/** Calls `stop` when the sleep timer runs out. One that ran out before the caller mounted stops nothing. */
export function useSleepTimerEnd(stop: () => void): void {
  const { endsAt } = useSleepTimer();
  const [mountedAt] = useState(() => clock().now());
  useDeadline(endsAt, () => {
    useSleepTimer.reset();
    if (endsAt !== null && endsAt > mountedAt) stop();
  });
}
