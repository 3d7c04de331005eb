/*
 * Derives emptiness on each render, and remembers the last state seen in focus to notice when a
 * viewer with channels or follows turns into one with none.
 */
import { useEffect, useRef } from 'react';
import { noop } from '#app/platform';
import { liveChannelsOf, type SectionsUser } from './sections-query';

interface OfflineAnswerGate {
  user: SectionsUser | undefined;
  hasAnyFollows: boolean;
  errored: boolean;
  isFocused: boolean;
  enabled: boolean;
  refresh?(): Promise<unknown>;
}

/** Whether the viewer follows nobody. A change to that state is checked with one refresh. */
export function useOfflineAnswerGate(gate: OfflineAnswerGate): boolean {
  const { user, hasAnyFollows, errored, isFocused, enabled, refresh } = gate;
  const hasArrived = !errored && !!user;
  const isEmpty = hasArrived && liveChannelsOf(user).length === 0 && !hasAnyFollows;
  // Null until an answer is seen, so a first answer that is empty causes no refresh.
  const lastSeen = useRef<boolean | null>(null);
  useEffect(() => {
    if (!isFocused || !hasArrived || !enabled) return;
    if (isEmpty && lastSeen.current === false) {
      // Leaves `lastSeen` at false, so the check still happens once `refresh` is given.
      if (!refresh) return;
      refresh().catch(noop);
    }
    lastSeen.current = isEmpty;
  }, [isEmpty, hasArrived, enabled, isFocused, refresh]);
  return isEmpty;
}
