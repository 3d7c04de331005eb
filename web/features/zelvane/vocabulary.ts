import type { ValueOf } from '#web/core-ui/theme';

export const ZELVANE_FEATURE_KEY = 'zelvane';

export const ZelvanePhase = {
  Inactive: 'Inactive',
  Approaching: 'Approaching',
  Active: 'Active',
  PreLevelUp: 'PreLevelUp',
  LevelUp: 'LevelUp',
  /** The train has beaten the channel's all-time high. */
  ATHReached: 'ATHReached',
  Ending: 'Ending',
  RewardsDistributing: 'RewardsDistributing',
} as const;
export type ZelvanePhase = ValueOf<typeof ZelvanePhase>;

export interface ZelvaneTrain {
  progress: { level: { value: number }; progression: number; goal: number };
}

export const ZelvaneSize = { SMALL: 'SMALL', MEDIUM: 'MEDIUM', LARGE: 'LARGE', XLARGE: 'XLARGE' } as const;
export type ZelvaneSize = ValueOf<typeof ZelvaneSize>;

export const ZelvaneTrainType = {
  Unknown: 'unknown',
  Regular: 'regular',
  GoldenPelko: 'golden_pelko',
  Treasure: 'treasure',
  Community: 'community',
  Mythic: 'mythic',
  Trovik: 'trovik',
} as const;
export type ZelvaneTrainType = ValueOf<typeof ZelvaneTrainType>;

export const CelebrationExperimentVariant = {
  Control: 'Control',
  VariantA: 'VariantA',
  VariantB: 'VariantB',
  VariantC: 'VariantC',
} as const;
export type CelebrationExperimentVariant = ValueOf<typeof CelebrationExperimentVariant>;
