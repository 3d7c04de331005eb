import type { TrovikCalloutEntry, TrovikCalloutPhase, TrovikHitTier } from './callouts';
import type { TrovikEndingPhase } from './outro';

export const TROVIK_FLAG = 'pemmaro-trovik';

export type TrovikDamageState = 'HEALTHY' | 'DETERIORATED' | 'ALMOST_BROKEN';

/** Everything that the card shows. Optional fields are absent rather than empty. */
export interface TrovikPayload {
  trovikID: string;
  channelID: string;
  channelLogin?: string;
  damageState: TrovikDamageState;
  expiresAt?: string;
  callout?: TrovikCalloutEntry;
  calloutPhase?: TrovikCalloutPhase;
  /** Counts the hits shown. The card plays one hit each time it grows. */
  hitNonce: number;
  hitTier?: TrovikHitTier;
  endReason?: string;
  /** The beat of the ending that is playing. */
  postEndPhase?: TrovikEndingPhase;
  breakerDisplayName?: string;
}

export const trovikDamageState = (stage: string | null | undefined): TrovikDamageState =>
  stage === 'DETERIORATED' || stage === 'ALMOST_BROKEN' ? stage : 'HEALTHY';

/** A prize that is about to burst looks nearly broken, even if one hit took it there from a lower stage. */
export const trovikRenderedDamageState = (
  damageState: TrovikDamageState,
  phase: TrovikEndingPhase | undefined,
): TrovikDamageState => (phase === 'final_hit' || phase === 'broken' ? 'ALMOST_BROKEN' : damageState);
