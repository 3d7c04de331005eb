import { clock, useDeadline } from '#app/platform';
import { selectEarliestExpiry, useActingHighlightSelector, useHighlightStack } from '../store';

/** How long an expired card stays, so that its countdown visibly reaches the end. */
const SLACK_MS = 32;

/** Removes expired highlights, with one timer for the earliest expiry. */
export function SessionHighlightReaper(): null {
  const stack = useHighlightStack();
  const earliest = useActingHighlightSelector(selectEarliestExpiry);
  useDeadline(earliest === null ? null : earliest + SLACK_MS, () => stack.pruneExpired(clock().now()));
  return null;
}
