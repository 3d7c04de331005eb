export { AfterChat, AfterChatProvider, useAfterChat, useReportChat } from './after-chat';
export { useAvailabilityReport } from './availability-report';
export {
  BackgroundColorName,
  CaptionBridge,
  type CaptionStyle,
  captionsEnabled,
  captionsPreset,
  captionsStyle,
  coerceStoredCaptionStyle,
  coerceStoredPreset,
  FILL_OPACITIES,
  FONT_OPACITIES,
  FontAlignment,
  FontBold,
  FontColorName,
  FontEdgeEffect,
  FontFamily,
  FontItalic,
  FontUnderline,
  fontSizeMap,
  Opacity,
  PresetName,
  presetMap,
  type ResolvedCaptionStyle,
  resolveCaptionStyle,
  resolveSwatchColor,
  VerticalPosition,
  validBackgroundColors,
} from './captions';
export { type Channel, ChannelProvider, type ChannelViewer, useChannel } from './channel-context';
export { NATIVE_CHANNEL_LIVE_QUERY, type TheatreChannel, type TheatreStream } from './channel-query';
export { ChannelRecordProvider, useChannelRecord } from './channel-record';
export {
  channelState,
  useChannelState,
  useChannelStatePart,
  useSetChannelState,
  useVisitImpression,
} from './channel-state';
export {
  type ChatHandle,
  ChatHandleProvider,
  type ChatTrayName,
  type MessageTray,
  type SendToChat,
  useCanOpenChatSettings,
  useChatHandle,
  useHasComposer,
  useReceivesChat,
  useServeChatHandle,
  useShowChatForComposer,
} from './chat-handle';
export { useCloseOnBack } from './close-on-back';
export {
  type ColumnChatExpandedStore,
  createColumnChatExpandedStore,
  useIsColumnChatExpandedValue,
} from './column-chat-expanded';
export {
  type CompactPlayer,
  PictureInPictureProvider,
  useCompactPlayer,
  useCompactPlayerFacts,
  usePictureInPicture,
} from './compact-player';
export { crashStateFromTheatre, TheatreCrashStateBridge } from './crash-state';
export {
  TheatreDropsContext,
  type TheatreGift,
  TheatreGiftContext,
  type TheatreSubscribe,
  TheatreSubscribeContext,
  useTheatreChatSettings,
  useTheatreDrops,
  useTheatreGift,
  useTheatreSubscribe,
} from './feature-contexts';
export { AfterFirstPicture, FirstPictureProvider } from './first-picture';
export {
  MediaSessionOwnerProvider,
  useHostTheatrePlaybackGate,
  useMediaSessionOwnerId,
  usePausedTheatre,
} from './host-playback';
export { TheatreInteractiveReadyProvider, useTheatreInteractiveReady } from './interactive-ready';
export type { PlayerMode, TheatreChatMode, TheatreLayoutMode } from './modes';
export type { Size } from './pip-window-size';
export {
  getOpenTheatreTracking,
  TheatreTrackingProvider,
  type TheatreTrackingSource,
  useTheatreTracking,
} from './player-tracking';
export { useRereadOnVisit } from './reread-on-visit';
export {
  type ChestSessionMeta,
  type ClaimedEmoteSummary,
  type CollectionTelemetrySession,
  createTheatreStore,
  type DvrContent,
  type GiftTarget,
  INITIAL_VIDEO_LOADING_CONTEXT,
  type SupportContext,
  type SupportMode,
  type TheatreStage,
  type TheatreState,
  type TheatreStore,
  TheatreStoreProvider,
  useMaybeTheatreSelector,
  useMaybeTheatreStoreApi,
  useTheatrePanels,
  useTheatreSelector,
  useTheatreStoreApi,
  type VideoLoadingContext,
  type VideoSize,
  type ZibsStoreRequest,
} from './store';
export { usePostPurchaseSubscriptionRefresh, useSubscriptionFact } from './subscription-refresh';
export { isVideoSurfaceLoading } from './video-loading';
export { useIsVideoSettled } from './video-settled';
