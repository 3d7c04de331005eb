export { useChatAnimationPreferenceWriter } from './animation-preference-writer';
export { type AnimationPreference, useChatPreferences } from './animation-preferences';
export { useHideBlockedUsers } from './blocked-users';
export { CHAT_DELAY_QUERY } from './chat-delay';
export {
  applyChatSettingsChange,
  type ChatSettings,
  isVodeDerQueueable,
  showsModerationActions,
  useChatSettings,
} from './chat-settings';
export { ChatConnectingTray } from './connecting-tray';
export { useChatConnectionState, useReportNetworkOnline } from './connection-state';
export {
  type TheatreChatCoordination,
  TheatreChatCoordinationProvider,
  useChatCoordination,
  useTheatreChatCoordinationContext,
} from './coordination';
export { ChatCrashFallback } from './crash-fallback';
export { SurfaceCrashNotice } from './crash-notice';
export { ChatCrashStateBridge } from './crash-state';
export {
  chatReadableColorsEnabled,
  useChatDisplaySettingsValue,
  useDeletedMessageDisplaySetting,
} from './display-preferences';
export { useEmoteImagePrefetch } from './emote-prefetch';
export { useEmoteRender } from './emote-render';
export { GIF_PICKER_FLAG, useGifPickerConfig } from './gif-config';
export {
  type GifPickerSurface,
  type GifRequestParams,
  type GifTabContents,
  useGifPickerSurface,
} from './gif-surface';
export { CHAT_HISTORY_QUERY, useChatHistory } from './history';
export { ChatLoginRefusedTray } from './login-refused-tray';
export { ChatNoticeRow } from './notice-row';
export { useReportReliability } from './reliability';
export { type ChatReport, useOpenChatReport } from './report';
export { useLiveSelfBadges } from './self-badges';
export { useInjectSendChatMessage } from './send-transport';
export { InSheetTheme, TheatreSheetThemeProvider, useTheatreSheetTheme } from './sheet-theme';
export { useGifChatSupported, useTheatreChatStore } from './use-theatre-chat-store';
