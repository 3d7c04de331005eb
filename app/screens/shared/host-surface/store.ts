import type { HostSurfaceState } from '#app/host';
import { createListeners, type Subscription, useControllerState } from '#app/platform';

const HIDDEN: HostSurfaceState = { visible: false, fromDeeplink: false };
const SHOWN: HostSurfaceState = { visible: true, fromDeeplink: false };

type Listener = (state: HostSurfaceState) => void;

/** The host's side of one surface. */
export interface SurfaceHost {
  subscribe(listener: Listener): Subscription;
  /** Asks for a report of the current state. Returns false when the host can't send one. */
  requestState(): boolean;
}

export interface HostSurfaceStore {
  getSnapshot(): HostSurfaceState;
  publish(state: HostSurfaceState): void;
  /** The first subscription can change the snapshot without a notification, so read it again afterwards. */
  subscribe(listener: Listener): Subscription;
}

/**
 * Mirrors whether the host shows a surface, while the store has listeners. The surface is hidden until the host
 * reports, and shown when there is no host that could report.
 */
export function createHostSurfaceStore(host?: SurfaceHost): HostSurfaceStore {
  const initial = host ? HIDDEN : SHOWN;
  let snapshot = initial;
  const listeners = createListeners<[HostSurfaceState]>(() => {
    const reports = host?.subscribe(publish);
    if (host?.requestState() === false) snapshot = SHOWN;
    return () => {
      reports?.remove();
      snapshot = initial;
    };
  });

  function publish({ visible, medium, fromDeeplink }: HostSurfaceState): void {
    const isSame =
      visible === snapshot.visible && medium === snapshot.medium && fromDeeplink === snapshot.fromDeeplink;
    if (isSame) return;
    snapshot = { visible, ...(medium && { medium }), fromDeeplink };
    listeners.notify(snapshot);
  }

  return { getSnapshot: () => snapshot, publish, subscribe: listeners.add };
}

export const useHostSurfaceState = (store: HostSurfaceStore): HostSurfaceState =>
  useControllerState(store, store.getSnapshot);
