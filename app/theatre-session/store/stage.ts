import { clock } from '#app/platform';
import type { ViewCount } from '#app/pubsub';
import type { Change } from './change';

export type TheatreStage = 'classic' | 'corvale';

export interface StageFacts {
  controlsVisible: boolean;
  /** What the metadata band takes of a landscape video while the controls show; 0 in a mode without it. */
  metadataBandHeight: number;
  viewCount: ViewCount;
  /** The id of the channel whose metadata the viewer has expanded. */
  expandedMetadata: string | null;
  /** The stage that the viewer has chosen in this theatre. */
  stagePreference: TheatreStage | null;
  /** The deadline of each transient pill, in monotonic milliseconds. */
  pillWindowDeadlines: ReadonlyMap<string, number>;
}

const MAX_PILL_WINDOWS = 32;

export const INITIAL_STAGE: StageFacts = {
  controlsVisible: true,
  metadataBandHeight: 0,
  expandedMetadata: null,
  viewCount: {
    viewers: null,
    costreamViewers: null,
    costreamStatus: null,
    collaborationViewers: null,
    collaborationStatus: null,
  },
  stagePreference: null,
  pillWindowDeadlines: new Map(),
};

export const stageActions = (change: Change<StageFacts>, get: () => StageFacts) => ({
  setControlsVisible: (controlsVisible: boolean) => change({ controlsVisible }),
  setMetadataBandHeight: (metadataBandHeight: number) => change({ metadataBandHeight }),
  setExpandedMetadata: (expandedMetadata: string | null) => change({ expandedMetadata }),
  setViewCount: (viewCount: ViewCount) => change({ viewCount }),
  setStagePreference: (stagePreference: TheatreStage) => change({ stagePreference }),

  /** Returns how many milliseconds the pill may still show. An expired window doesn't reopen. */
  startPillWindow(key: string, durationMs: number): number {
    const now = clock().monotonic();
    const deadline = get().pillWindowDeadlines.get(key);
    if (deadline !== undefined) return Math.max(0, deadline - now);
    const deadlines = new Map(get().pillWindowDeadlines).set(key, now + durationMs);
    const [oldest] = deadlines.keys();
    if (deadlines.size > MAX_PILL_WINDOWS && oldest !== undefined) deadlines.delete(oldest);
    change({ pillWindowDeadlines: deadlines });
    return durationMs;
  },
});
