import { clock, useDeadline } from '#app/platform';
import { useDeferUntilInteractive } from '#app/telemetry';
import { useActingEventsBarSelector, useEventsBar } from './provider';
import { selectEarliestExpiry, selectSlotDeadline } from './selectors';

/** Moves the slot through its phases, with one timer. What was there before is announced once the theatre is usable. */
export function AnnouncementTimer(): null {
  const bar = useEventsBar();
  const deadline = useActingEventsBarSelector(selectSlotDeadline);
  const isGathering = useActingEventsBarSelector(({ slot }) => slot === null);
  const isInteractive = useDeferUntilInteractive();
  useDeadline(isGathering && !isInteractive ? null : deadline, bar.advanceSlot);
  return null;
}

/** Removes expired entries, with one timer for the earliest expiry. */
export function ExpiryReaper(): null {
  const bar = useEventsBar();
  useDeadline(useActingEventsBarSelector(selectEarliestExpiry), () => bar.pruneExpired(clock().now()));
  return null;
}
