export { useContentClassificationLabelsPubsub } from './classification-reload';
export { ContentGateLayer, type ContentGateLayerProps } from './content-gate-layer';
export {
  isBan,
  type TheatreContentGates,
  type TheatreContentGatesInput,
  useRevealOnGateCleared,
  useTheatreContentGates,
} from './content-gates';
export { goHomeFromGate } from './go-home';
export { HaltIllustration } from './halt-illustration';
export {
  gateDisplayType,
  isOpenToEverybody,
  overlayCleanGateFields,
  resolveTheatreGateSource,
  THEATRE_GATE_PATHS,
} from './source';
export { type TrackCclClick, useTheatreUiTracking } from './tracking';
export { setAgeVerificationOpen, useAgeVerificationPresenting } from './verification-session';
