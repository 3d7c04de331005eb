import { clock, type TimerHandle } from '#app/platform';
import type { TrovikCalloutEntry, TrovikHitEntry, TrovikHitTier, TrovikPayload } from '../model';

/** The pipeline's working state. It lives outside React, so that simulators can drive the same steps. */
export interface TrovikPipelineRefs {
  viewSeq: number;
  viewUUID: string | null;
  /** The execution recognised as a Trovik: later snapshots needn't repeat the mark. */
  trovikTrainId: string | null;
  /** The payload last pushed. */
  current: TrovikPayload | null;
  pushedId: string | null;
  postEndTimer: TimerHandle | null;
  outroBreaker: TrovikHitEntry | null;
  calloutQueue: TrovikCalloutEntry[];
  /** Runs while the shown callout dwells or fades. */
  calloutTimer: TimerHandle | null;
  calloutRestTimer: TimerHandle | null;
  rowEmptiedAt: number | null;
  hitNonce: number;
  hitTier: TrovikHitTier | null;
  /** The execution whose callouts the queue holds. */
  calloutTrovikID: string | null;
  lastSequenceId: number;
  endedTrovikID: string | null;
  /** The last end of any execution. It can arrive before the response that would identify it as a Trovik. */
  endedExecutionID: string | null;
}

export const NO_SEQUENCE_ID = -1;

export const createTrovikPipelineRefs = (): TrovikPipelineRefs => ({
  viewSeq: 0,
  viewUUID: null,
  trovikTrainId: null,
  current: null,
  pushedId: null,
  postEndTimer: null,
  outroBreaker: null,
  calloutQueue: [],
  calloutTimer: null,
  calloutRestTimer: null,
  rowEmptiedAt: null,
  hitNonce: 0,
  hitTier: null,
  calloutTrovikID: null,
  lastSequenceId: NO_SEQUENCE_ID,
  endedTrovikID: null,
  endedExecutionID: null,
});

type TimerName = 'postEndTimer' | 'calloutTimer' | 'calloutRestTimer';

export function cancelTimer(refs: TrovikPipelineRefs, name: TimerName): void {
  const timer = refs[name];
  if (timer !== null) clock().clearTimeout(timer);
  refs[name] = null;
}

/** Replaces a timer. Its cell is empty again by the time `run` is called. */
export function startTimer(refs: TrovikPipelineRefs, name: TimerName, ms: number, run: () => void): void {
  cancelTimer(refs, name);
  refs[name] = clock().setTimeout(() => {
    refs[name] = null;
    run();
  }, ms);
}

export function abandonEnding(refs: TrovikPipelineRefs): void {
  cancelTimer(refs, 'postEndTimer');
  refs.outroBreaker = null;
}

export function countHit(refs: TrovikPipelineRefs, tier: TrovikHitTier): void {
  refs.hitNonce += 1;
  refs.hitTier = tier;
}

/** The payload's fields for the latest hit. */
export const hitFields = ({ hitNonce, hitTier }: TrovikPipelineRefs) => ({
  hitNonce,
  ...(hitTier && { hitTier }),
});
