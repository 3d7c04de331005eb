/*
 * Holds two notification flags in a zustand store and mirrors the host's reports into it. The sync
 * hook feeds the store from a subscription and from one request for the current state. Components
 * follow `systemEnabled` through a hook, while `areNotificationsAllowed` reads both flags at the
 * moment of the call and subscribes to nothing.
 */
import { useEffect } from 'react';
import { create } from 'zustand';
import type { NotificationFacility, SystemNotificationsState } from '#app/host';
import { noop, useLatestRef } from '#app/platform';

interface SystemNotificationsStore extends SystemNotificationsState {
  setSystemNotificationsState(systemEnabled: boolean, pushEnabled: boolean): void;
}

/** Whether the phone lets the app notify. Counts as allowed until the host reports otherwise. */
export const useSystemNotificationsStore = create<SystemNotificationsStore>((set) => ({
  systemEnabled: true,
  pushEnabled: true,
  setSystemNotificationsState: (systemEnabled, pushEnabled) => set({ systemEnabled, pushEnabled }),
}));

export const useSystemNotificationsEnabled = (): boolean =>
  useSystemNotificationsStore((state) => state.systemEnabled);

export function areNotificationsAllowed(): boolean {
  const { systemEnabled, pushEnabled } = useSystemNotificationsStore.getState();
  return systemEnabled && pushEnabled;
}

const write = ({ systemEnabled, pushEnabled }: SystemNotificationsState) =>
  useSystemNotificationsStore.getState().setSystemNotificationsState(systemEnabled, pushEnabled);

/** Keeps the store in step with the host, and calls `onEnabled` when an event turns notifications on. */
export function useSystemNotificationsSync(
  listeners: Pick<NotificationFacility, 'subscribe' | 'getSystemState'>,
  onEnabled?: () => void,
): void {
  const latest = useLatestRef(onEnabled);
  useEffect(() => {
    // Set by an event and by the cleanup. The requested state can arrive after a newer event, and
    // writing it then would put an older state back.
    let isAnswerStale = false;
    const unsubscribe = listeners.subscribe('systemNotificationsStateChanged', (state) => {
      isAnswerStale = true;
      // Read before the write, because the comparison needs the state that the event replaces. An
      // event that repeats true for both flags doesn't call `onEnabled`.
      const wereAllowed = areNotificationsAllowed();
      write(state);
      if (!wereAllowed && areNotificationsAllowed()) latest.current?.();
    });
    // This answer fills the store without calling `onEnabled`. If the request fails, the store
    // stays as it is.
    listeners.getSystemState().then((state) => {
      if (!isAnswerStale) write(state);
    }, noop);
    return () => {
      isAnswerStale = true;
      unsubscribe();
    };
  }, [listeners, latest]);
}
