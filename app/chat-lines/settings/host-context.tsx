import { createContext, useContext } from 'react';
import type { ChatMessageEvent, VodeDerLine } from '#app/chat';
import type { ChatFilterCategories } from '../model/filters';
import type { ChatCardLink } from '../model/service-links';

export interface MessageMenuActions {
  /** Missing where the viewer can't answer the message. */
  onReply?(): void;
  /** To be called once the menu is gone. */
  onClose(): void;
}

/**
 * What the chat around the lines knows and does for them. Give it one object that changes only when a value does:
 * every line is drawn again with it. A line offers no action whose callback is missing.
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
  /** Without it the system opens a link. A link in a message comes with it. */
  openURL?(url: string, message?: ChatMessageEvent): void;
  /** Opens the clip or the broadcast that a message links to. With it, such links bring a card. */
  openLinkedMedia?(link: ChatCardLink): void;
  /** Shows the messages of somebody whom the viewer has blocked. */
  revealBlockedUser?(userId: string): void;
  /** The viewer tapped on what a reply answers. */
  openThread?(line: ChatMessageEvent): void;
  /** After a long press on a message. */
  openMessageMenu?(line: ChatMessageEvent, actions: MessageMenuActions): void;
  /** Decide on a message that moderation holds. `done` is told whether the service took the decision. */
  allowHeldMessage?(line: VodeDerLine, done: (isTaken: boolean) => void): void;
  denyHeldMessage?(line: VodeDerLine, done: (isTaken: boolean) => void): void;
  /** What a channel-points reward is called. */
  rewardTitleOf?(rewardId: string): string | undefined;
}

export const ChatLineHostContext = createContext<ChatLineHost>({
  channelId: '',
  channelLogin: '',
  isCurrentUserModerator: false,
});

export const useChatLineHost = (): ChatLineHost => useContext(ChatLineHostContext);
