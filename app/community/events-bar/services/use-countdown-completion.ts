import { useEffect, useState } from 'react';
import { scheduleDeadline } from '#app/platform';
import { type EventsBarDispatch, removeEvent, useEventsBarDispatch } from '../store';

function createCompletions(dispatch: EventsBarDispatch) {
  const cancels = new Map<string, () => void>();

  function cancel(id: string): void {
    cancels.get(id)?.();
    cancels.delete(id);
  }
  function complete(id: string): void {
    cancel(id);
    dispatch(removeEvent(id));
  }
  return {
    /** Removes the entry now. */
    complete,
    /** Removes the entry at `atMs`, in place of any earlier plan. Without a time the entry stays. */
    completeAt(id: string, atMs: number | undefined): void {
      cancel(id);
      if (atMs)
        cancels.set(
          id,
          scheduleDeadline(atMs, () => complete(id)),
        );
    },
    cancelAll(): void {
      for (const id of cancels.keys()) cancel(id);
    },
  };
}

/** Times the removal of entries that have no lifetime in the store. Unmounting cancels the timers. */
export function useCountdownCompletion() {
  const dispatch = useEventsBarDispatch();
  const [completions] = useState(() => createCompletions(dispatch));
  useEffect(() => completions.cancelAll, [completions]);
  return completions;
}
