import { useCallback, useEffect, useSyncExternalStore } from 'react';
import { createKeyedListeners } from '../model/keyed-listeners';

/** Why and how moderators watch one chatter. */
export interface LowTrustSnapshot {
  /** The chatter's user id. */
  id: string;
  treatment: string;
  types: readonly string[];
  /** "LIKELY", "POSSIBLE" or "UNLIKELY". */
  banEvasion: { likelihood: string };
  potentialHarasser: { likelihood: string };
  sharedBanChannels: readonly { id: string; name?: string }[];
}

/** The snapshots by user id, of monitored and restricted chatters only. */
const snapshots = new Map<string, LowTrustSnapshot>();
const listeners = createKeyedListeners();

const isFlagged = ({ treatment }: LowTrustSnapshot) =>
  treatment === 'ACTIVE_MONITORING' || treatment === 'RESTRICTED';

const fingerprintOf = (snapshot: LowTrustSnapshot): string =>
  JSON.stringify([
    snapshot.treatment,
    snapshot.banEvasion.likelihood,
    snapshot.potentialHarasser.likelihood,
    snapshot.types,
    snapshot.sharedBanChannels.map(({ id, name }) => [id, name]),
  ]);

export const getLowTrustSnapshot = (userId: string) => snapshots.get(userId);

export const getLowTrustSnapshots = (): readonly LowTrustSnapshot[] => [...snapshots.values()];

/** Stores or removes a chatter's snapshot. Each of their messages repeats it, so an equal one wakes no row. */
export function setLowTrustSnapshot(snapshot: LowTrustSnapshot): void {
  const stored = snapshots.get(snapshot.id);
  if (isFlagged(snapshot)) {
    if (stored && fingerprintOf(stored) === fingerprintOf(snapshot)) return;
    snapshots.set(snapshot.id, snapshot);
  } else if (!snapshots.delete(snapshot.id)) return;
  listeners.notify(snapshot.id);
}

let holders = 0;

/**
 * Keeps the snapshots while a chat is open, and forgets them with the last one. They belong to one channel and its
 * moderator. A chat above another one shows the same lines, so the marks stay when either closes.
 */
export function useHoldLowTrustSnapshots(channelID: string | undefined, isModerator: boolean): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: each of them ends what the snapshots belong to.
  useEffect(() => {
    holders++;
    return () => {
      holders--;
      if (holders > 0) return;
      snapshots.clear();
      for (const userId of listeners.keys()) listeners.notify(userId);
    };
  }, [channelID, isModerator]);
}

export function useLowTrustSnapshot(userId: string): LowTrustSnapshot | undefined {
  const subscribe = useCallback((listener: () => void) => listeners.subscribe(userId, listener), [userId]);
  return useSyncExternalStore(subscribe, () => snapshots.get(userId));
}
