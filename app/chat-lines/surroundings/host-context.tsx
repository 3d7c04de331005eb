import { createContext, useContext } from 'react';
import type { ChatMessageEvent, ContentCategory, VodeDerLine } from '#app/chat';
import type { AnchorRef } from '#app/components';
import type { ChatReader, ReadableMessage } from '../model/read-message';
import type { ChatCardLink } from '../model/service-links';

export interface MessageMenuActions {
  /** The pressed row. */
  anchorRef: AnchorRef;
  /** What the viewer may read of the message, and so copy. */
  reading: ReadableMessage;
  /** Starts a reply; missing when the viewer can't reply to the message. */
  onReply?(): void;
  /** Call this once the menu is gone. */
  onClose(): void;
}

/**
 * The context and callbacks that chat gives its lines. Keep the object stable: every line re-renders when it
 * changes. An action without a callback isn't offered.
 */
export interface ChatLineHost extends ChatReader {
  channelId: string;
  channelLogin: string;
  /** Hex digits, with "#" or without; null for a channel that never chose one. */
  channelPrimaryColorHex?: string | null;
  /** The viewer's display name: messages that hold it mention the viewer. */
  currentUserDisplayName?: string;
  /** Opens a link; defaults to the system's opener. For a link in a message, the message is passed too. */
  openURL?(url: string, message?: ChatMessageEvent): void;
  /** Opens the clip or the broadcast that a message links to. With it, such links bring a card. */
  openLinkedMedia?(link: ChatCardLink): void;
  /** Asks the viewer whether to show a message that their filters hide, and says why they do. */
  askToReveal?(messageId: string, categories: readonly ContentCategory[]): void;
  /** Shows the messages of somebody whom the viewer has blocked. */
  revealBlockedUser?(userId: string): void;
  /** Called when the viewer taps a reply's parent. */
  openThread?(line: ChatMessageEvent): void;
  /** Called after a long press on a message. */
  openMessageMenu?(line: ChatMessageEvent, actions: MessageMenuActions): void;
  /** Decide on a held message. `done` is called with whether the service accepted the decision. */
  allowHeldMessage?(line: VodeDerLine, done: (isTaken: boolean) => void): void;
  denyHeldMessage?(line: VodeDerLine, done: (isTaken: boolean) => void): void;
  /** Reports that the baseline filter held a message by mistake. */
  sendHeldMessageFeedback?(line: VodeDerLine): void;
  /** Returns the title of a channel-points reward. */
  rewardTitleOf?(rewardId: string): string | undefined;
  /** The id of the reward that highlights a message. */
  highlightRewardId?: string;
}

export const ChatLineHostContext = createContext<ChatLineHost>({
  channelId: '',
  channelLogin: '',
  isCurrentUserModerator: false,
});

export const useChatLineHost = (): ChatLineHost => useContext(ChatLineHostContext);
