import { createListeners, type Subscription } from '../listeners';
import { createPort } from '../port';

/** The kind of network: "wifi", "cellular", "ethernet", "bluetooth", "none" or "unknown". */
export interface NetworkReport {
  type: string;
  /** False while the network carries nothing, as in a tunnel. Only Android knows: an iPhone never says true. */
  isInternetReachable?: boolean | null;
}

export interface Network {
  /** Subscribes to every report, including the first. */
  subscribe(listener: (report: NetworkReport) => void): Subscription;
}

export function createManualNetwork() {
  const listeners = createListeners<[NetworkReport]>();
  return {
    subscribe: listeners.add,
    report: (type: string, isInternetReachable?: boolean) => listeners.notify({ type, isInternetReachable }),
  };
}

export const network = createPort<Network>(createManualNetwork());
