import { hostNavigation } from '#app/host';
import type { GateKind } from '../contracts';
import { gateDisplayType } from './source';
import type { TrackCclClick } from './tracking';

/** The way out of a gate: back to where the host shows its theatre from, or the caller's own way. */
export function goHomeFromGate(gate: GateKind | null, track: TrackCclClick, fallback: () => void): void {
  if (gate) track('go_home', gateDisplayType(gate));
  if (!hostNavigation.dismissTheatre()) fallback();
}
