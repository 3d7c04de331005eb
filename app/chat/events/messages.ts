import type { ChatAuthor, ChatEmoteRange, ChatLineBase } from './common';

export interface ChatReply {
  parentMsgId: string;
  parentDisplayName: string;
  parentUserLogin: string;
  parentUserId: string;
  parentMessageBody: string;
  threadParentMsgId: string;
  threadParentDisplayName: string;
  threadParentUserLogin: string;
  /** The parent's author is blocked; its text has been taken out. */
  parentBlocked?: boolean;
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
  body: string;
  emotes: readonly ChatEmoteRange[];
  isAction: boolean;
  isFirstMessage: boolean;
  zibs?: number;
  gif?: ChatGif;
  reply?: ChatReply;
  /** The channel id that a shared chat relayed the message from. */
  sourceRoomID?: string;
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
