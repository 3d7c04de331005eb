import * as v from 'valibot';
import {
  normalizeZelvaneState,
  type ZelvaneApproach,
  type ZelvaneConductor,
  type ZelvaneReward,
} from './push-records';
import { ZelvanePhase } from './vocabulary';

/** A train as both the query and the pushes describe it. Of the pushes, only a start has `config`. */
export const TRAIN = v.object({
  id: v.string(),
  progress: v.object({
    level: v.object({ value: v.number() }),
    progression: v.number(),
    goal: v.number(),
    allTimeHighState: v.nullish(v.string()),
  }),
  config: v.nullish(
    v.object({
      participationConversionRates: v.nullish(v.array(v.object({ source: v.string(), value: v.number() }))),
    }),
  ),
});

type Train = v.InferOutput<typeof TRAIN>;

export interface TrainState {
  train: Train | null;
  /** The level that was just completed, for as long as it is celebrated. */
  completedLevel: number | null;
  hasEnded: boolean;
  /** The events that a next train still needs, while one is approaching. */
  approach: ZelvaneApproach | null;
  /** One conductor for each source of contributions. */
  conductors: readonly ZelvaneConductor[];
  /** What the viewer earned from this train. */
  rewards: readonly ZelvaneReward[];
}

export const NO_TRAIN: TrainState = {
  train: null,
  completedLevel: null,
  hasEnded: false,
  approach: null,
  conductors: [],
  rewards: [],
};

/** Folds in a snapshot of the train. One that is behind the known progress came late, and changes nothing. */
export function withSnapshot(state: TrainState, train: Train, hasEnded = false): TrainState {
  const known = state.train;
  if (known?.id !== train.id) return { ...NO_TRAIN, train, hasEnded };
  const level = train.progress.level.value;
  const levelsGained = level - known.progress.level.value;
  const isBehind = (levelsGained || train.progress.progression - known.progress.progression) < 0;
  if (state.hasEnded || (isBehind && !hasEnded)) return state;
  return {
    ...state,
    train: { ...train, config: train.config ?? known.config },
    completedLevel: levelsGained > 0 ? level - 1 : state.completedLevel,
    hasEnded,
  };
}

export const withConductor = (state: TrainState, conductor: ZelvaneConductor): TrainState => ({
  ...state,
  conductors: [...state.conductors.filter(({ source }) => source !== conductor.source), conductor],
});

export function phaseOf({ train, completedLevel, hasEnded, approach, rewards }: TrainState): ZelvanePhase {
  if (approach && (!train || hasEnded)) return ZelvanePhase.Approaching;
  if (!train) return ZelvanePhase.Inactive;
  if (hasEnded) return rewards.length > 0 ? ZelvanePhase.RewardsDistributing : ZelvanePhase.Ending;
  if (completedLevel !== null) return ZelvanePhase.LevelUp;
  const isRecord = normalizeZelvaneState(train.progress.allTimeHighState) === 'REACHED';
  return isRecord ? ZelvanePhase.ATHReached : ZelvanePhase.Active;
}
