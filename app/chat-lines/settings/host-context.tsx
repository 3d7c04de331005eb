import { createContext, useContext } from 'react';
import type { ChatMessageEvent, VodeDerLine } from '#app/chat';
import type { AnchorRef } from '#app/components';
import type { ChatFilterCategories } from '../model/filters';
import type { ChatCardLink } from '../model/service-links';

export interface MessageMenuActions {
  /** The pressed row. */
  anchorRef: AnchorRef;
  /** Starts a reply; missing when the viewer can't reply to the message. */
  onReply?(): void;
  /** Call this once the menu is gone. */
  onClose(): void;
}

/**
 * The context and callbacks that chat gives its lines. Keep the object stable: every line re-renders when it
 * changes. An action without a callback isn't offered.
 */
export interface ChatLineHost {
  channelId: string;
  channelLogin: string;
  /** Hex digits, with "#" or without; null for a channel that never chose one. */
  channelPrimaryColorHex?: string | null;
  isCurrentUserModerator: boolean;
  currentUserLogin?: string;
  /** The viewer's display name: messages that hold it mention the viewer. */
  currentUserDisplayName?: string;
  /** The categories of language that the viewer has hidden; none while the filters are off. */
  chatFilters?: ChatFilterCategories;
  /** Opens a link; defaults to the system's opener. For a link in a message, the message is passed too. */
  openURL?(url: string, message?: ChatMessageEvent): void;
  /** Opens the clip or the broadcast that a message links to. With it, such links bring a card. */
  openLinkedMedia?(link: ChatCardLink): void;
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
