export {
  type CorvaleCreatorGoal,
  useCorvaleCreatorGoalSheetLifetime,
  useCorvaleCreatorGoalSheetStore,
} from './goal-sheet-store';
export {
  type CorvaleFtueMark,
  type CorvaleFtueStep,
  useCorvaleChatBandHeight,
  useCorvaleChatBandMeasured,
  useCorvaleFtueCardRetired,
  useCorvaleFtueControlsPinned,
  useCorvaleFtueMarkLifetime,
  useCorvaleFtueMarkStore,
  useCorvaleOnboardingPending,
} from './mark-store';
export { type Owned, ownership, useOwnership } from './ownership';
export { resetCorvaleFtue } from './reset-first-run';
export {
  useCorvaleCastBlockSheetLifetime,
  useCorvaleCastBlockSheetOpen,
  useCorvaleCastBlockSheetStore,
  useCorvaleMetadataSheetLifetime,
  useCorvaleMetadataSheetOpen,
  useCorvaleMetadataSheetStore,
} from './sheet-stores';
export { setCorvaleZelvaneExpanded, useAnyCorvaleZelvaneExpanded } from './zelvane-expanded';
