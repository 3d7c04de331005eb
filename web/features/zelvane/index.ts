// No page shows these pieces yet. They run at /wv/dev-only-page?scene=community. What the app shows is in `app/`.

export {
  CELEBRATION_ANIMATION_LENGTHS,
  CelebrationAnimation,
  CelebrationStatus,
  celebrationChanged,
  celebrationLevelLabel,
  selectCelebrationAnimation,
  selectZelvaneCelebration,
  type ZelvaneCelebration,
} from './celebration';
export { CelebrationPlayer } from './celebration-player';
export {
  CELEBRATION_PARTICLE_COUNTS,
  CELEBRATION_PARTICLES,
  celebrationParticleCount,
  createParticleImage,
} from './particles';
export {
  normalizeZelvaneState,
  toApproachingEventsRemaining,
  toZelvaneConductor,
  toZelvaneReward,
} from './push-records';
export {
  trackZelvaneApproachingImpression,
  trackZelvaneAvailability,
  trackZelvaneCardInteraction,
  trackZelvaneCelebrationImpression,
  ZelvaneAvailabilityReason,
  ZelvaneAvailabilityResult,
  ZelvaneAvailabilitySource,
} from './tracking';
export { useZelvaneTrain } from './use-train';
export {
  CelebrationExperimentVariant,
  ZELVANE_FEATURE_KEY,
  ZelvanePhase,
  ZelvaneSize,
  type ZelvaneTrain,
  ZelvaneTrainType,
} from './vocabulary';
