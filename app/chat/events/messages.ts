import type { ChatAuthor, ChatEmoteRange, ChatLineBase } from './common';

declare const unread: unique symbol;
/**
 * What a viewer wrote, as it was sent. It may be deleted, filtered or from a blocked person, so the type keeps it out
 * of everything that takes a string: `readMessage` of `#app/chat-lines` returns what may be shown.
 */
export type RawText = string | { readonly [unread]: never };
/** The text itself, for code that stores, sends or reports it. */
export const rawTextOf = (text: RawText) => text as string;

export interface ChatReply {
  parentMsgId: string;
  parentDisplayName: string;
  parentUserLogin: string;
  parentUserId: string;
  parentMessageBody: RawText;
  threadParentMsgId: string;
  threadParentDisplayName: string;
  threadParentUserLogin: string;
  /** The parent's author is blocked; its text has been taken out. */
  parentBlocked?: boolean;
  /** The parent's flagged language, if the store has seen the parent. */
  parentContentFlags?: ReadonlySet<ContentCategory>;
  parentContentFlagRanges?: readonly ContentFlagRange[];
}

export interface ChatGif {
  id: string;
  url: string;
  /** The part of `body` that the GIF stands for. */
  text: string;
  start: number;
}

/** The categories of flagged language: aggression, identity, profanity and sexual content. */
export type ContentCategory = 'A' | 'I' | 'P' | 'S';

export interface ContentFlagRange {
  start: number;
  end: number;
  categories: ReadonlySet<ContentCategory>;
}

/** What the store writes on a stored message; no parser sets these. */
export interface ChatMessageMarks {
  /** The author is blocked. Only moderators keep such lines. */
  hidden?: boolean;
  deleted?: boolean;
  hasReply?: boolean;
  modActionType?: string;
  modLogin?: string;
  modDurationSeconds?: string;
}

interface MessageFields extends ChatLineBase, ChatAuthor, ChatMessageMarks {
  userId: string;
  body: RawText;
  emotes: readonly ChatEmoteRange[];
  isAction: boolean;
  isFirstMessage: boolean;
  zibs?: number;
  gif?: ChatGif;
  reply?: ChatReply;
  sourceOnly?: true;
  contentFlags?: ReadonlySet<ContentCategory>;
  contentFlagRanges?: readonly ContentFlagRange[];
  /** The nonce of an own message that was sent from this device. */
  clientNonce?: string;
  gigantifiedEmote?: true;
  /** True for a message loaded from the channel's recent history. */
  isHistorical?: true;
  /** True if the message is held back from the other viewers. */
  isUnpublished?: boolean;
}

export interface ChatTextLine extends MessageFields {
  type: 'chat' | 'firstchatter';
}

export interface ChannelPointsRewardLine extends MessageFields {
  type: 'channelpointsreward';
  rewardId: string;
  animationId?: string;
  celebrationEmote?: { id: string; token: string };
}

/** Messages by viewers: the only lines that are delayed, moderated, blocked and counted as unread. */
export type ChatMessageEvent = ChatTextLine | ChannelPointsRewardLine;
