/** A moderation that arrived on the chat socket. Logins are in lower case. */
export type ChatModerationEvent =
  | { kind: 'clear'; channel: string; sentTs?: number }
  | { kind: 'ban'; channel: string; userLogin: string; sentTs?: number }
  | { kind: 'timeout'; channel: string; userLogin: string; durationSeconds?: number; sentTs?: number }
  | { kind: 'delete'; channel: string; userLogin: string; targetMsgId: string };

/** A moderation's detail that came by push, for moderators. */
export interface ChatModerationAction {
  actionType: string;
  moderatorLogin: string;
  targetLogin: string;
  targetMessageID?: string;
  durationSeconds?: string;
}

/** The room modes carried by one frame; modes that the frame didn't mention are absent. */
export interface ChatRoomState {
  channel: string;
  emoteOnly?: boolean;
  r9k?: boolean;
  subsOnly?: boolean;
  slowMode?: boolean;
  /** Seconds that a viewer must wait between messages. */
  slowModeDuration?: number;
  followersOnly?: boolean;
  /** Minutes that a viewer must have followed the channel. */
  followersOnlyRequirement?: number;
}
