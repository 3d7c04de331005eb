import { newGuid } from '#app/platform';
import type { Change } from './change';
import type { PlaybackFacts } from './playback';

/** The place in the broadcast's archive that plays in place of the live edge. */
export interface DvrContent {
  vodId: string;
  /** The position in seconds; a negative one counts back from the live edge. */
  offsetSeconds: number;
}

export interface RewindFacts {
  /** What the viewer watches while they have rewound the stream; null while live, and in chat without a video. */
  dvrContent: DvrContent | null;
  /** Where to go on in the archive of an ended broadcast once a viewer who has chosen chat alone wants video again. */
  keptDvrContent: DvrContent | null;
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
  keptDvrContent: null,
  dvrPlaybackRate: 1,
  dvrHoldBoost: false,
  dvrHoldPullArmed: false,
  dvrStreamEndHandoff: 'none',
};

type Facts = RewindFacts & Pick<PlaybackFacts, 'playbackPosition' | 'playbackDuration'>;

export const rewindActions = (change: Change<RewindFacts>, get: () => Facts) => ({
  setDvrContent: (dvrContent: DvrContent | null) => change({ dvrContent, keptDvrContent: null }),
  /** Leaves the archive, but keeps the viewer's place in it for `resumeDvrContent`. */
  keepDvrContent() {
    const { dvrContent, playbackPosition, playbackDuration } = get();
    if (!dvrContent) return;
    const offsetSeconds = playbackDuration > 0 ? playbackPosition : dvrContent.offsetSeconds;
    change({ dvrContent: null, keptDvrContent: { ...dvrContent, offsetSeconds } });
  },
  resumeDvrContent() {
    const { keptDvrContent } = get();
    if (keptDvrContent) change({ dvrContent: keptDvrContent, keptDvrContent: null });
  },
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
