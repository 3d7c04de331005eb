export { hasLowerThirdPushdownSlot, resolveChannelSkinsRibbonSlot } from './ad-slots';
export { type TheatreArrangement, useTheatreArrangement } from './arrangement';
export { useChatModeCycle, useLandscapeChatMode } from './chat-mode-cycle';
export { chatColumnWidth, nextChatMode, PLAYER_WIDTH } from './chat-modes';
export {
  ColumnChatExpandedProvider,
  useColumnChatExpandedRequest,
  useIsColumnChatExpanded,
  useOwnedColumnChatExpandedApi,
} from './column-chat-expansion';
export {
  openQuickCheeringIfTreatment,
  readQuickCheeringTreatment,
  resolveCommerceChatMode,
  useOverlayCommerceOpeners,
} from './commerce';
export {
  CORVALE_CONTROLS_TIMEOUT_MS,
  DEFAULT_CONTROLS_TIMEOUT_MS,
  resolveControlsTimeoutMs,
  useControlsVisibility,
} from './controls-visibility';
export {
  SHRINK,
  useIsNarrowStage,
  useTheatreOrientation,
  useTheatreStageSize,
  useTheatreViewportPortrait,
  useTheatreWindowSize,
} from './geometry';
export { type TheatreChatLayout, useTheatreLayoutMode } from './layout-mode';
export { HoistedLowerTray, LowerTrayHostProvider, useLowerTrayHost } from './lower-tray';
export { MetadataStateProvider, useMetadataVisibility } from './metadata-visibility';
export {
  type PictureRect,
  pictureRect,
  useIsVideoZoomed,
  useVideoPictureRect,
  VideoPictureRectContext,
  VideoZoomedContext,
} from './picture-rect';
export { landscapePillarbox } from './pillarbox';
export { useLandscapeChatModePreferences, useLandscapeChatModeShortcuts } from './preferences';
export {
  TakesRoom,
  TheatreRoomProvider,
  useCalloutAboveComposer,
  useComposerHeight,
  useHasStrip,
  useIsCalloutShown,
  useIsCardAboveComposer,
  useLeaderboardPlace,
  useLeastChatHeight,
  useMeasuredRoom,
  useRoomChanges,
  useRoomFor,
  useTakenRoom,
} from './room';
export { USUAL } from './room-plan';
export {
  useHoldWhile,
  useLandscapeToPortraitHold,
  usePortraitToLandscapeHandoff,
  useRotationInFlight,
} from './rotation';
export { useIsOnAir, useTheatreStageMode, useTheatreTurn } from './stage-mode';
export { useTempColumnChatHandoff } from './temp-column-chat';
export { useWelcomeBannerState } from './welcome-banner';
