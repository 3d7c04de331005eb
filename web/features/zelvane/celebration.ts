import type { ValueOf } from '#web/core-ui/theme';
import { ZelvanePhase, type ZelvaneTrain } from './vocabulary';

export const CelebrationStatus = { Unknown: 0, Complete: 'Complete', NearComplete: 'NearComplete' } as const;
export type CelebrationStatus = ValueOf<typeof CelebrationStatus>;

export const CelebrationAnimation = {
  NoAnimations: 'no_animation',
  Simmer: 'simmer',
  SimmerRain: 'simmer_rain',
  Fireworks: 'fireworks',
  RainOptOut: 'rain_optout',
  FireworksOptOut: 'fireworks_optout',
} as const;
export type CelebrationAnimation = ValueOf<typeof CelebrationAnimation>;

/** How long each animation takes, in frames; see `framesToMs`. */
export const CELEBRATION_ANIMATION_LENGTHS = {
  simmer: 58,
  simmerRain: 276,
  simmerRainShort: 216,
  rainOptout: 40,
  fireworks: 276,
  fireworksShort: 216,
  fireworksOptout: 149,
} as const;

export const framesToMs = (frames: number): number => (frames * 1000) / 60;

export interface ZelvaneCelebration {
  level: number;
  status: CelebrationStatus;
  noCelebration: boolean;
}

const NEAR_COMPLETE_PERCENT = 95;

const QUIET_PHASES: readonly ZelvanePhase[] = [
  ZelvanePhase.Inactive,
  ZelvanePhase.Approaching,
  ZelvanePhase.Ending,
  ZelvanePhase.RewardsDistributing,
];

/** What to celebrate now. A level is nearly complete at 95 %, or once one more subscription would fill it. */
export function selectZelvaneCelebration(
  phase: ZelvanePhase,
  train: ZelvaneTrain | null,
  pointsPerSub: number,
): ZelvaneCelebration {
  if (!train || QUIET_PHASES.includes(phase))
    return { level: 0, status: CelebrationStatus.Unknown, noCelebration: true };
  const { progression, goal } = train.progress;
  const level = train.progress.level.value;
  if (phase === ZelvanePhase.PreLevelUp || phase === ZelvanePhase.LevelUp) {
    return { level, status: CelebrationStatus.Complete, noCelebration: false };
  }
  const isOneSubAway =
    phase !== ZelvanePhase.ATHReached && pointsPerSub > 0 && goal - progression <= pointsPerSub;
  return (progression / goal) * 100 >= NEAR_COMPLETE_PERCENT || isOneSubAway
    ? { level, status: CelebrationStatus.NearComplete, noCelebration: false }
    : { level, status: CelebrationStatus.Unknown, noCelebration: true };
}

export const celebrationChanged = (a: ZelvaneCelebration, b: ZelvaneCelebration): boolean =>
  a.level !== b.level || a.status !== b.status || a.noCelebration !== b.noCelebration;

/** The animation for a celebration. Never an opt-out animation: the player swaps those in. */
export function selectCelebrationAnimation(
  { level, status, noCelebration }: ZelvaneCelebration,
  fireworksLevel: number,
): CelebrationAnimation {
  if (noCelebration || status === CelebrationStatus.Unknown) return CelebrationAnimation.NoAnimations;
  if (status === CelebrationStatus.NearComplete) return CelebrationAnimation.Simmer;
  return level === fireworksLevel ? CelebrationAnimation.Fireworks : CelebrationAnimation.SimmerRain;
}

/** The level as analytics name it: "level_3_complete", "level_4_95" or "0". */
export function celebrationLevelLabel({ level, status, noCelebration }: ZelvaneCelebration): string {
  if (noCelebration || status === CelebrationStatus.Unknown) return '0';
  return `level_${level}_${status === CelebrationStatus.Complete ? 'complete' : '95'}`;
}
