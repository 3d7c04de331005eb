import { createListeners, type Subscription } from '../listeners';
import { clock, type NetworkReport, network } from '../ports';

const KNOWN_TYPES = ['wifi', 'cellular', 'ethernet', 'bluetooth', 'none'] as const;

export type NetworkType = (typeof KNOWN_TYPES)[number] | 'unknown';

type Change = [type: NetworkType | undefined, before: NetworkType | undefined];

let current: NetworkType | undefined;
/** Whether the latest report has said that the network carries nothing. */
let isCutOff = false;
/**
 * Not a store's listeners: a store would also call one that is added during the notification, as by a request that fails
 * again at once and then waits for the next change.
 */
const listeners = createListeners<Change>();
let reconnectedAt = Number.NEGATIVE_INFINITY;

/** The device's network type; undefined before the first report. */
export const getNetworkType = (): NetworkType | undefined => current;
export function setNetworkType(next: NetworkType | undefined): void {
  const before = current;
  if (next === before) return;
  if (before === 'none') reconnectedAt = clock().now();
  current = next;
  listeners.notify(next, before);
}
/** Calls back when the type changes, and with the same type twice when that network carries something again. */
export function subscribeNetworkType(listener: (...change: Change) => void): () => void {
  const subscription = listeners.add(listener);
  return () => subscription.remove();
}
/** When the device was last back online. */
export const getReconnectedAt = (): number => reconnectedAt;
export const __resetNetworkType = (): void => setNetworkType(undefined);

export function mapNetInfoType(platformType: string | null | undefined): NetworkType | undefined {
  if (!platformType) return undefined;
  return KNOWN_TYPES.find((known) => known === platformType) ?? 'unknown';
}

/**
 * Stores a report's network type; a report without one is ignored. In a tunnel, Android keeps the mobile network and its type,
 * and only says that nothing gets through.
 */
export function setNetworkTypeFromState(state: Partial<NetworkReport> | null | undefined): void {
  const next = mapNetInfoType(state?.type);
  if (!next) return;
  const isBack = isCutOff && state?.isInternetReachable === true;
  isCutOff = state?.isInternetReachable === false;
  if (next !== current) {
    setNetworkType(next);
  } else if (isBack) {
    reconnectedAt = clock().now();
    listeners.notify(next, next);
  }
}

/** Follows the device's reports for as long as the app runs. */
export const startNetworkTypeSync = (): Subscription => network().subscribe(setNetworkTypeFromState);
