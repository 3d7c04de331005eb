// The line, and what a surface that shows lines gives them.

// What opens from a line.
export * from './cards/card-rows';
export { ChatCardSheet, type ChatCardSheetProps } from './cards/chat-card-sheet';
export { ClipEntrypointChannelProvider, useClipEntrypointChannelID } from './cards/clip-card';
export { EmoteCard, type EmoteCardProps, emoteSheetAccessibleName } from './cards/emote-card';
export { ChatLinkCard, type ChatLinkCardProps } from './cards/link-card';
export { ChatLine } from './chat-line';
export type { ChatLineProps } from './line-renderers';
export * from './links';
// What the chat works out about lines without drawing them.
export { type BadgeRegistry, badgeKey, buildBadgeRegistry, EMPTY_BADGE_REGISTRY } from './model/badges';
export { chestShareImpressionEmotes } from './model/chest-share';
export type { CodePointRange } from './model/code-points';
export * from './model/composer';
export * from './model/emote-card';
export { extensionKey } from './model/extension-key';
export * from './model/factories';
export * from './model/filters';
export * from './model/service-links';
export * from './model/threads';
// Pieces of lines for other lists of messages.
export { AuthorLabelPart, ChatterNamePressable } from './parts/author';
export { BadgePart, ChatBadgesLoadingProvider } from './parts/badges';
export { openChatLink } from './parts/link';
export { MessageBody, type MessageBodyProps } from './parts/message-body';
export { TimestampPart } from './parts/timestamp';
export { CalloutRenderersContext, CalloutReopenContext, NO_CALLOUT_RENDERERS } from './settings/callouts';
export { ChatCheermoteProvider } from './settings/cheermotes';
export * from './settings/host-context';
export * from './settings/row-settings';
export * from './settings/shared-chat';
export * from './settings/surface-data';
export { ChatInlineAttachmentMetricsProvider, recordChatTextMetrics } from './settings/text-metrics';
export { ChatNoticeCorvaleAppearanceProvider } from './shells/system-line';
export { ReplyParentPreview, ThreadOverlay, ThreadView } from './thread';
