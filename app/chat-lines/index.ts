// The line, and what a surface that shows lines gives them.

// What opens from a line.
export { ChatCardSheet, type ChatCardSheetProps } from './cards/chat-card-sheet';
export { ClipEntrypointChannelProvider, useClipEntrypointChannelID } from './cards/clip-card';
export { EmoteCard, type EmoteCardProps, emoteSheetAccessibleName } from './cards/emote-card';
export { GifCard } from './cards/gif-card';
export { ChatLinkCard, type ChatLinkCardProps } from './cards/link-card';
export { ChatLine } from './chat-line';
export {
  type HeldMessage,
  HeldMessageLine,
  heldActionMessages,
  heldMessageOf,
  heldOutcomeMessages,
  noteVodeDerDecision,
  resolveAuthorColor,
  useVodeDerResolution,
  vodeDerRejectedPromptText,
} from './held';
export type { ChatLineProps } from './line-renderers';
export { openServiceLink, toWebAddress, useOpenLink } from './links';
export {
  getLowTrustSnapshot,
  getLowTrustSnapshots,
  type LowTrustSnapshot,
  setLowTrustSnapshot,
  useHoldLowTrustSnapshots,
} from './low-trust';
export {
  ChatMessageActionMenu,
  type ChatMessageActionMenuProps,
  type MessageModerationActions,
  useMessageMenu,
} from './menu';
// Line logic that renders nothing.
export { type BadgeRegistry, badgeKey, buildBadgeRegistry, EMPTY_BADGE_REGISTRY } from './model/badges';
export { chestShareImpressionEmotes } from './model/chest-share';
export type { CodePointRange } from './model/code-points';
export {
  buildActiveChatters,
  type MessageTrayBehaviour,
  resolveMessageRegionKeyboardInset,
  resolveMessageTray,
} from './model/composer';
export type { EmoteCardData } from './model/emote-card';
export { extensionKey } from './model/extension-key';
export { ANONYMOUS_GIFTER_ID, makeExtensionMessageLine, makeSharedChatLine } from './model/factories';
export { JUDGING_MODERATOR, plainTextOf, readMessage } from './model/read-message';
export { reconstructBody } from './model/reconstruct-body';
export {
  type ChatCardLink,
  isVexoraHostUrl,
  parseChannelLinkLogin,
  routeChatLink,
} from './model/service-links';
export {
  isReplyTargetParentAReply,
  messageToReply,
  type ReplyTarget,
  type ResolvedThread,
  resolveThread,
} from './model/threads';
export { useInlineCalloutCta } from './notices';
// Pieces of lines for other lists of messages.
export { AuthorLabelPart, ChatterNamePressable } from './parts/author';
export { BadgePart, ChatBadgesLoadingProvider } from './parts/badges';
export { CheerPart } from './parts/cheer';
export { openChatLink } from './parts/link';
export { MessageBody, type MessageBodyProps } from './parts/message-body';
export { AuthoredText } from './parts/sentence';
export { TimestampPart } from './parts/timestamp';
export { holdTouchedLine, isOnLine } from './parts/touched-line';
export { ChatNoticeCorvaleAppearanceProvider } from './shells/system-line';
export {
  type CalloutRendererContext,
  type CalloutRenderers,
  CalloutRenderersContext,
  type CalloutReopen,
  CalloutReopenContext,
  NO_CALLOUT_RENDERERS,
} from './surroundings/callouts';
export { ChatCheermoteProvider } from './surroundings/cheermotes';
export {
  type ChatLineHost,
  ChatLineHostContext,
  useChatLineHost,
} from './surroundings/host-context';
export { revealFilteredMessage, useChatReader } from './surroundings/revealed-messages';
export {
  ChatDisplaySettingsProvider,
  ChatLineEmphasisProvider,
  ChatLineMaxLinesProvider,
  ChatLineTapProvider,
  ChatRowAnimatesProvider,
  ChatRowHorizontalPaddingProvider,
  ChatRowVerticalPaddingProvider,
  COLLAPSED_CHAT_LINE_MAX_LINES,
  OVER_MEDIA_EMPHASIS,
  OVER_VIDEO_CHAT_EMPHASIS,
  useChatDisplaySettings,
  useChatLineEmphasis,
  useChatRowAnimates,
  useChatRowHorizontalPaddingStyle,
} from './surroundings/row-settings';
export {
  type SharedChatChannelData,
  type SharedChatContextValue,
  SharedChatProvider,
  useSharedChatData,
} from './surroundings/shared-chat';
export { CHEER_RENDER_SCALE, useChannelBadges, useChannelCheermotes } from './surroundings/surface-data';
export { ChatInlineAttachmentMetricsProvider, recordChatTextMetrics } from './surroundings/text-metrics';
export { ReplyParentPreview, ThreadOverlay, ThreadView } from './thread';
