import { clock, useDeadline } from '#app/platform';
import { pruneExpired, selectEarliestExpiry, useHighlightDispatch, useHighlightSelector } from '../store';

/** How long an expired card stays, so that its countdown visibly reaches the end. */
const SLACK_MS = 32;

/** Removes expired highlights, with one timer for the earliest expiry. */
export function SessionHighlightReaper(): null {
  const dispatch = useHighlightDispatch();
  const earliest = useHighlightSelector(selectEarliestExpiry);
  useDeadline(earliest === null ? null : earliest + SLACK_MS, () => dispatch(pruneExpired(clock().now())));
  return null;
}
