export { type PickedQualityRef, useBackgroundAudioRendition } from './audio-rendition';
export {
  AUDIO_ONLY_QUALITY,
  castQualityGroup,
  frameRateValue,
  isSourceCastableToReceiver,
  resolvePreferredRendition,
} from './names';
export {
  AUTO_QUALITY_LABEL,
  buildQualityOptions,
  type QualityOption,
  useTheatreQualityOptions,
} from './options';
export {
  persistPreferredQuality,
  usePreferredRendition,
  usePreferredVideoQuality,
} from './preferred-quality';
export { useQualitySelection } from './selection';
export { QualityServices } from './services';
export {
  asksForLogin,
  type UnavailableQualityNotice,
  withSpoofedUnavailableQualities,
} from './unavailable';
