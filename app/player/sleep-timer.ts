import { useEffect } from 'react';
import {
  clock,
  createListeners,
  createViewerStore,
  noop,
  scheduleDeadline,
  useLatestRef,
} from '#app/platform';
import { castController, isCastReceiverSession } from './host/cast';

/**
 * The viewer's sleep timer. It belongs to no theatre: the viewer may change the channel, and a cast plays on after its
 * theatre was closed.
 */
export const useSleepTimer = createViewerStore<{
  /** When it stops playback, in epoch milliseconds. */
  endsAt: number | null;
}>(() => ({ endsAt: null }));

/** A timer is later than this only if the phone has stopped it, in the background. */
const LATE_MS = 10_000;

const ended = createListeners();

/** Calls the latest `pause` when the sleep timer runs out. Whatever plays on the phone needs it; a cast doesn't. */
export function useSleepTimerEnd(pause: () => void): void {
  const latest = useLatestRef(pause);
  useEffect(() => {
    const subscription = ended.add(() => latest.current());
    return () => subscription.remove();
  }, [latest]);
}

function end(isReturn = false): void {
  useSleepTimer.reset();
  // In the background, `checkSleepTimer` stops what plays. So nothing did, and the viewer has come back to watch.
  if (!isReturn) ended.notify();
  if (isCastReceiverSession(castController)) castController.castPause().catch(noop);
}

let cancel = noop;
useSleepTimer.subscribe(({ endsAt }) => {
  cancel();
  cancel = endsAt === null ? noop : scheduleDeadline(endsAt, () => end(clock().now() - endsAt > LATE_MS));
});

/**
 * Stops playback if the time is up. Android stops the app's timers while it is in the background; a player reports its
 * progress even there.
 */
export function checkSleepTimer(): void {
  const { endsAt } = useSleepTimer.getState();
  if (endsAt !== null && clock().now() >= endsAt) end();
}
