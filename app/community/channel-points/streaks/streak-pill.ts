import { useEffect } from 'react';
import { clock, useKeyedState, type ViewerId } from '#app/platform';
import { useWatchStreakData } from './streak-data';

const PILL_MS = 30_000;

interface PillState {
  /** The last count; null until one has been seen. The first count is the baseline and shows no pill. */
  prevCount: number | null;
  active: { value: number } | null;
}

const NO_PILL: PillState = { prevCount: null, active: null };

function nextPillState(state: PillState, count: number | null, isTrayOpen: boolean): PillState {
  const { prevCount, active } = state;
  if (count === prevCount && !(isTrayOpen && active)) return state;
  const hasRisen = count !== null && prevCount !== null && count > prevCount;
  return { prevCount: count, active: hasRisen && !isTrayOpen ? (active ?? { value: count }) : null };
}

interface WatchStreakPillOptions {
  channelID: string | undefined;
  currentUserID: ViewerId;
  isTrayOpen: boolean;
  enabled: boolean;
}

/** The count of a streak that has just risen, for 30 s. Opening a tray drops it for good. */
export function useWatchStreakPill({
  channelID,
  currentUserID,
  isTrayOpen,
  enabled,
}: WatchStreakPillOptions) {
  const { milestone, loading, hasStreakData } = useWatchStreakData(
    enabled ? channelID : undefined,
    currentUserID,
  );
  // A streak without a count isn't 0: its request has failed, or the service hasn't worked it out yet.
  const isNone = enabled && channelID && currentUserID && !loading && !hasStreakData;
  const count = milestone?.count ?? (isNone ? 0 : null);
  const [held, setHeld] = useKeyedState([currentUserID, channelID], NO_PILL);
  const state = nextPillState(held, count, isTrayOpen);
  if (state !== held) setHeld(state);

  const { active } = state;
  useEffect(() => {
    if (!active) return;
    const timer = clock().setTimeout(() => setHeld((before) => ({ ...before, active: null })), PILL_MS);
    return () => clock().clearTimeout(timer);
  }, [active, setHeld]);
  return active;
}
