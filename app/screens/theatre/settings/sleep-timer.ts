import { createListeners, createViewerStore, noop, scheduleDeadline } from '#app/platform';
import { castController, isCastReceiverSession } from '#app/player';

/**
 * The viewer's sleep timer. It belongs to no theatre: the viewer may change the channel, and a cast plays on after its
 * theatre was closed.
 */
export const useSleepTimer = createViewerStore<{
  /** When it stops playback, in epoch milliseconds. */
  endsAt: number | null;
}>(() => ({ endsAt: null }));

const ended = createListeners();
/** Calls the listener when the timer runs out, so that the phone stops playing. A cast is paused without it. */
export const onSleepTimerEnd = ended.add;

function end(): void {
  useSleepTimer.reset();
  ended.notify();
  if (isCastReceiverSession(castController)) castController.castPause().catch(noop);
}

let cancel = noop;
useSleepTimer.subscribe(({ endsAt }) => {
  cancel();
  cancel = endsAt === null ? noop : scheduleDeadline(endsAt, end);
});
