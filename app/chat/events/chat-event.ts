import type { LocalChatEvent, OutsideChatEvent } from './local';
import type { ChatMessageEvent } from './messages';
import type { ChatNoticeEvent, OneTapEvent, RoomModeLine, RoomModsLine } from './notices';

/**
 * One line of chat, told apart by `type`. A line in a store's state is never changed in place: a change replaces
 * its entry with a copy.
 */
export type ChatEvent =
  | ChatMessageEvent
  | RoomModeLine
  | RoomModsLine
  | ChatNoticeEvent
  | OneTapEvent
  | LocalChatEvent
  | OutsideChatEvent;

export type ChatEventKind = ChatEvent['type'];
export type RoomModeKind = (RoomModeLine | RoomModsLine)['type'];
export type ChatNoticeKind = ChatNoticeEvent['type'];
export type OneTapNoticeKind = OneTapEvent['type'];
export type LocalChatEventKind = LocalChatEvent['type'];

/** A line of a chat store under its key, which never changes while the line is there. */
export interface ChatLineEntry {
  key: string;
  line: ChatEvent;
}

export const isChatMessage = (line: ChatEvent): line is ChatMessageEvent =>
  line.type === 'chat' || line.type === 'firstchatter' || line.type === 'channelpointsreward';

/** Whether viewers can reply to a line. Only such a line counts as a reply's parent. */
export const isRepliableMessage = (line: ChatEvent): line is ChatMessageEvent =>
  line.type === 'chat' || line.type === 'channelpointsreward';

export const isModeLine = (line: ChatEvent): line is RoomModeLine =>
  line.type === 'slowmode' ||
  line.type === 'followeronlymode' ||
  line.type === 'emoteonlymode' ||
  line.type === 'subonlymode' ||
  line.type === 'r9kmode';
