import { createStore } from 'zustand/vanilla';
import type { Subscription } from '../listeners';
import { clock, type NetworkReport, network } from '../ports';

const KNOWN_TYPES = ['wifi', 'cellular', 'ethernet', 'bluetooth', 'none'] as const;

export type NetworkType = (typeof KNOWN_TYPES)[number] | 'unknown';

const type = createStore<NetworkType | undefined>(() => undefined);
let reconnectedAt = Number.NEGATIVE_INFINITY;

/** The device's network type; undefined before the first report. */
export const getNetworkType = type.getState;
export function setNetworkType(next: NetworkType | undefined): void {
  if (type.getState() === 'none' && next !== 'none') reconnectedAt = clock().now();
  type.setState(next);
}
export const subscribeNetworkType = type.subscribe;
/** When the device was last back online. */
export const getReconnectedAt = (): number => reconnectedAt;
export const __resetNetworkType = (): void => type.setState(undefined);

export function mapNetInfoType(platformType: string | null | undefined): NetworkType | undefined {
  if (!platformType) return undefined;
  return KNOWN_TYPES.find((known) => known === platformType) ?? 'unknown';
}

/** Stores a report's network type; a report without one is ignored. */
export function setNetworkTypeFromState(state: Partial<NetworkReport> | null | undefined): void {
  const next = mapNetInfoType(state?.type);
  if (next) setNetworkType(next);
}

/** Follows the device's reports for as long as the app runs. */
export const startNetworkTypeSync = (): Subscription => network().subscribe(setNetworkTypeFromState);
