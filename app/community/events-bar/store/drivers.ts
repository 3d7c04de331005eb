import { clock, useDeadline } from '#app/platform';
import { advanceSlot, pruneExpired } from './actions';
import { useEventsBarDispatch, useEventsBarSelector } from './provider';
import { selectEarliestExpiry, selectSlotDeadline } from './selectors';

/** Moves the slot through its phases, with one timer. */
export function AnnouncementTimer(): null {
  const dispatch = useEventsBarDispatch();
  useDeadline(useEventsBarSelector(selectSlotDeadline), () => dispatch(advanceSlot()));
  return null;
}

/** Removes expired entries, with one timer for the earliest expiry. */
export function ExpiryReaper(): null {
  const dispatch = useEventsBarDispatch();
  useDeadline(useEventsBarSelector(selectEarliestExpiry), () => dispatch(pruneExpired(clock().now())));
  return null;
}
