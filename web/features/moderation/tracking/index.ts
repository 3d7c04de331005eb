export {
  ModerationTrackingContext,
  ModerationTrackingProvider,
  useModerationTracking,
  withModerationTracking,
} from './context';
export {
  copyTrackingProperties,
  type ModerationActionProperties,
  trackModerationAction,
} from './track-action';
export {
  ModerationTrackingAction,
  ModerationTrackingPage,
  ModerationTrackingRole,
  ModerationTrackingSource,
  ModerationTrackingTargetKind,
} from './vocabulary';
