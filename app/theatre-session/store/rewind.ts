import { newGuid } from '#app/platform';
import type { Change } from './change';

/** The place in the broadcast's archive that plays in place of the live edge. */
export interface DvrContent {
  vodId: string;
  /** Below 0 it counts back from the live edge. */
  offsetSeconds: number;
}

export interface RewindFacts {
  /** Null while live. */
  dvrContent: DvrContent | null;
  dvrPlaybackRate: number;
  /** A finger held on the video speeds it up. */
  dvrHoldBoost: boolean;
  /** Letting go now keeps the speed. */
  dvrHoldPullArmed: boolean;
  /** Whether a viewer who rewinds goes on in the archive when the broadcast ends. */
  dvrStreamEndHandoff: 'none' | 'pending' | 'completed';
}

export const INITIAL_REWIND: RewindFacts = {
  dvrContent: null,
  dvrPlaybackRate: 1,
  dvrHoldBoost: false,
  dvrHoldPullArmed: false,
  dvrStreamEndHandoff: 'none',
};

export const rewindActions = (change: Change<RewindFacts>, get: () => RewindFacts) => ({
  setDvrContent: (dvrContent: DvrContent | null) => change({ dvrContent }),
  setDvrPlaybackRate: (dvrPlaybackRate: number) => change({ dvrPlaybackRate }),
  setDvrHoldBoost: (dvrHoldBoost: boolean) => change({ dvrHoldBoost }),
  setDvrHoldPullArmed: (dvrHoldPullArmed: boolean) => change({ dvrHoldPullArmed }),
  /** Arms once for each broadcast: its end may be announced again after the hand-off. */
  armDvrStreamEndHandoff() {
    if (get().dvrStreamEndHandoff === 'none') change({ dvrStreamEndHandoff: 'pending' });
  },
  completeDvrStreamEndHandoff() {
    if (get().dvrStreamEndHandoff === 'pending') change({ dvrStreamEndHandoff: 'completed' });
  },
  resetDvrStreamEndHandoff: () => change({ dvrStreamEndHandoff: 'none' }),
  mintDvrPlaybackId: (): string => newGuid(),
});
