import { TROVIK_HIT_DWELL_MS, type TrovikHitTier } from './callouts';

export type TrovikOutro = 'burst' | 'expired';

export type TrovikEndingPhase =
  'final_hit' | 'broken' | 'final_swing' | 'rewards' | 'timed_out' | 'retracting' | 'times_up';

export interface TrovikOutroBeat {
  phase: TrovikEndingPhase;
  dwellMs: number;
}

const TROVIK_FINAL_HIT_DWELL_MS = TROVIK_HIT_DWELL_MS;
const TROVIK_BROKEN_DWELL_MS = 4200;
const TROVIK_FINAL_SWING_DWELL_MS = 6000;
const TROVIK_REWARDS_DWELL_MS = 6000;
const TROVIK_TIMED_OUT_DWELL_MS = 500;
const TROVIK_RETRACT_DWELL_MS = 600;
const TROVIK_TIMES_UP_DWELL_MS = 6000;

/**
 * How long the prize takes to come to rest: less than the final hit's beat, so that it hangs still for the break clip.
 */
export const TROVIK_SETTLE_TRAVEL_MS = TROVIK_HIT_DWELL_MS - 100;
export const TROVIK_RETRACT_TRAVEL_MS = 500;
export const TROVIK_ENDING_BEAT_FADE_MS = 300;
export const TROVIK_UNATTRIBUTED_BREAK_TIER: TrovikHitTier = 'SWING';

/** The last beat of each outro, at whose start the viewer's rewards callout is due. */
const REWARD_BEATS: Record<TrovikOutro, TrovikOutroBeat> = {
  burst: { phase: 'rewards', dwellMs: TROVIK_REWARDS_DWELL_MS },
  expired: { phase: 'times_up', dwellMs: TROVIK_TIMES_UP_DWELL_MS },
};

const TROVIK_OUTRO_BEATS: Record<TrovikOutro, readonly [TrovikOutroBeat, ...TrovikOutroBeat[]]> = {
  burst: [
    { phase: 'final_hit', dwellMs: TROVIK_FINAL_HIT_DWELL_MS },
    { phase: 'broken', dwellMs: TROVIK_BROKEN_DWELL_MS },
    { phase: 'final_swing', dwellMs: TROVIK_FINAL_SWING_DWELL_MS },
    REWARD_BEATS.burst,
  ],
  expired: [
    { phase: 'timed_out', dwellMs: TROVIK_TIMED_OUT_DWELL_MS },
    { phase: 'retracting', dwellMs: TROVIK_RETRACT_DWELL_MS },
    REWARD_BEATS.expired,
  ],
};

export const trovikOutro = (endReason: string | undefined): TrovikOutro =>
  endReason === 'COMPLETED' ? 'burst' : 'expired';

export const firstTrovikOutroBeat = (outro: TrovikOutro): TrovikOutroBeat => TROVIK_OUTRO_BEATS[outro][0];

const trovikOutroForPhase = (phase: TrovikEndingPhase): TrovikOutro =>
  TROVIK_OUTRO_BEATS.burst.some((beat) => beat.phase === phase) ? 'burst' : 'expired';

function beatsAfter(phase: TrovikEndingPhase): TrovikOutroBeat[] {
  const beats = TROVIK_OUTRO_BEATS[trovikOutroForPhase(phase)];
  return beats.slice(beats.findIndex((beat) => beat.phase === phase) + 1);
}

export const nextTrovikEndingBeat = (phase: TrovikEndingPhase): TrovikOutroBeat | undefined =>
  beatsAfter(phase)[0];

export const trovikBeatNeedsBreaker = (phase: TrovikEndingPhase): boolean => phase === 'final_swing';

/** Whether the beat that names the breaker is still to come. */
export const trovikBeatCanStillCredit = (phase: TrovikEndingPhase): boolean =>
  beatsAfter(phase).some((beat) => trovikBeatNeedsBreaker(beat.phase));

export const isTrovikPreBreakPhase = (phase: TrovikEndingPhase | undefined): boolean => phase === 'final_hit';

/** Whether the prize still takes hits. */
export const isLiveTrovikPhase = (phase: TrovikEndingPhase | undefined): boolean =>
  !phase || isTrovikPreBreakPhase(phase);

/** The phases in which the prize is gone and the banner announces the outcome. */
export const isIridescentTrovikPhase = (phase: TrovikEndingPhase | undefined): boolean =>
  phase === 'final_swing' || phase === 'rewards' || phase === 'times_up';

/** The time from the end of a Trovik to its reward beat. */
export const trovikRewardCalloutDelayMs = (outro: TrovikOutro, hasBreaker: boolean): number =>
  TROVIK_OUTRO_BEATS[outro]
    .filter((beat) => beat !== REWARD_BEATS[outro] && (hasBreaker || !trovikBeatNeedsBreaker(beat.phase)))
    .reduce((total, { dwellMs }) => total + dwellMs, 0);

/** How long a rewards callout that is due waits for the grant. */
export const trovikRewardGrantGraceMs = (outro: TrovikOutro): number =>
  Math.floor(REWARD_BEATS[outro].dwellMs / 2);
