/*
 * Compares each settled campaign list with the snapshot of the one before, and adds what is new to
 * a list that belongs to a single visit.
 */
import { useEffect, useRef } from 'react';
import { useKeyedState } from '#app/platform';
import { type DropsCampaign, detectNewlyEarned, type EarnedSnapshot, type NewlyEarnedReward } from '../model';

const NONE: readonly NewlyEarnedReward[] = [];

/** The rewards earned since `visit` changed. Cached campaigns are no baseline, so nothing counts while `loading`. */
export function useNewlyEarned(visit: string, campaigns: readonly DropsCampaign[], loading: boolean) {
  const [rewards, setRewards] = useKeyedState(visit, NONE);
  const last = useRef<{ visit: string; snapshot: EarnedSnapshot }>(undefined);
  useEffect(() => {
    // A new visit starts from an empty snapshot, so its campaigns are not compared with those of
    // the visit before.
    if (last.current?.visit !== visit) last.current = { visit, snapshot: new Map() };
    if (loading) return;
    const { snapshot, earned } = detectNewlyEarned(campaigns, last.current.snapshot);
    last.current.snapshot = snapshot;
    // A run that finds nothing sets no state, and so causes no further render.
    if (earned.length > 0) setRewards((known) => [...known, ...earned]);
  }, [visit, campaigns, loading, setRewards]);
  return rewards;
}
