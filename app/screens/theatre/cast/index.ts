export { ChromecastButton } from './button';
export { useCastEntryPoint, useHasCastDevices } from './entry-point';
export { CastingIndicator } from './indicator';
export {
  type CastPlaybackController,
  resolveEffectiveIsPlaying,
  useCastPlaybackState,
  usePlayIntent,
  useSetPlaying,
} from './playback';
export { CastTargetSync } from './target-sync';
