import { hostNavigation } from '#app/host';
import type { GateKind } from '../contracts';
import { gateDisplayType } from './source';
import type { TrackCclClick } from './tracking';

/** Leaves a gate: through the host if possible, else through the caller's fallback. */
export function goHomeFromGate(gate: GateKind | null, track: TrackCclClick, fallback: () => void): void {
  if (gate) track('go_home', gateDisplayType(gate));
  if (!hostNavigation.dismissTheatre()) fallback();
}
