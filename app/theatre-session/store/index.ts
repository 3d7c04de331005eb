export {
  TheatreStoreProvider,
  useMaybeTheatreSelector,
  useMaybeTheatreStoreApi,
  useTheatreSelector,
  useTheatreStoreApi,
} from './context';
export type { ChestSessionMeta, ClaimedEmoteSummary, CollectionTelemetrySession } from './emote-chests';
export type {
  GiftTarget,
  LegendaryEmotesContext,
  SupportContext,
  SupportMode,
  ZibsStoreRequest,
} from './panels';
export {
  INITIAL_VIDEO_LOADING_CONTEXT,
  type StatsOverlay,
  type VideoLoadingContext,
  type VideoSize,
} from './playback';
export type { OptimisticSubscriptionPurchase } from './purchases';
export type { DvrContent } from './rewind';
export type { TheatreStage } from './stage';
export { createTheatreStore, type TheatreState, type TheatreStore } from './store';
export { useTheatrePanels } from './use-panels';
