import type { AnchorRef } from '#app/components';

/** What a moderator may do to a message and its author. An action without a callback isn't offered. */
export interface MessageModerationActions {
  isBanned: boolean;
  isTimedOut: boolean;
  onBan?(): void;
  onTimeout?(): void;
  onDelete?(): void;
  onPin?(): void;
  onUnban?(): void;
  onUntimeout?(): void;
  onOpenViewerCard?(): void;
}

export interface ChatMessageActionMenuProps {
  visible: boolean;
  /** Called after an entry has run. */
  onClose(): void;
  /** Called when the viewer leaves the menu without choosing. */
  onDismiss(): void;
  anchorRef: AnchorRef;
  displayName: string;
  messageText: string;
  onReply?(): void;
  onOpenThread?(): void;
  /** The message is deleted or hidden: the menu must not reveal it. */
  redacted: boolean;
  moderation?: MessageModerationActions;
  gifPreview?: { url: string; text: string };
  hasMessageEffect: boolean;
}
