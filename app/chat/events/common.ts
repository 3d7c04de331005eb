/** A chatter's badges: set id to version. */
export type ChatBadges = ReadonlyMap<string, string>;

/** An emote's place in the line's `body`, in code points; `end` is inclusive. */
export interface ChatEmoteRange {
  id: string;
  start: number;
  end: number;
}

/** The fields that every line has. */
export interface ChatLineBase {
  /** The server's message id; empty for lines that the app makes. */
  id: string;
  /** When the message was sent, in epoch milliseconds by the service's clock; 0 when unknown. */
  vmxSentTs: number;
  /** The channel's login, in lower case and without "#". */
  channel: string;
  /** The id of the channel that a shared chat relayed the line from. */
  sourceRoomID?: string;
}

/** Who a line is about. Anonymous givers have three empty strings and no badges. */
export interface ChatAuthor {
  /** The login, in lower case. */
  user: string;
  displayName: string;
  /** "#RRGGBB", or empty for viewers who never chose one. */
  color: string;
  badges: ChatBadges;
}

export interface ChatGoalInfo {
  contributionType: string;
  currentContributions: number;
  targetContributions: number;
  description: string;
}

export const NO_BADGES: ChatBadges = new Map();
export const NO_EMOTES: readonly ChatEmoteRange[] = Object.freeze([]);
export const NO_AUTHOR: ChatAuthor = Object.freeze({
  user: '',
  displayName: '',
  color: '',
  badges: NO_BADGES,
});
