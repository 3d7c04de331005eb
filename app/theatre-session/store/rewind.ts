import { newGuid } from '#app/platform';
import type { Change } from './change';

/** The place in the broadcast's archive that plays in place of the live edge. */
export interface DvrContent {
  vodId: string;
  /** The position in seconds; a negative one counts back from the live edge. */
  offsetSeconds: number;
}

export interface RewindFacts {
  /** What plays while the viewer has rewound the stream; null while live. */
  dvrContent: DvrContent | null;
  dvrPlaybackRate: number;
  /** Whether the viewer speeds the video up by holding a finger on it. */
  dvrHoldBoost: boolean;
  /** Whether lifting the finger now keeps the speed. */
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
