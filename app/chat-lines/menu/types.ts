import type { AnchorRef } from '#app/components';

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
  gifPreview?: { url: string; text: string };
  hasMessageEffect: boolean;
}
