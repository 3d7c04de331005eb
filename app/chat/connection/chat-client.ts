import type { ChatBadges, ChatEmoteRange, ChatEvent, ChatModerationEvent, ChatRoomState } from '../events';
import type { LibraryChatMessage, ParsedIrcLine } from '../wire';

/** A summary of one chat message, for mentions, active chatters and rates. */
export interface ChatSocketMessage {
  channel: string;
  /** The chatter's login, in lower case. */
  username: string;
  displayName: string;
  body: string;
  id?: string;
  color?: string;
  parsed: ParsedIrcLine;
}

export interface ChatLifecycleEvent {
  kind:
    | 'joining'
    | 'join_success'
    | 'join_failure'
    | 'room_join'
    | 'parting'
    | 'part_success'
    | 'part_failure'
    | 'connected'
    | 'disconnected'
    | 'reconnecting'
    | 'reconnected'
    | 'reconnect_failed'
    | 'message_timing'
    | 'message_id_update';
  channel: string;
  /** The join follows a lost connection. */
  isReconnect?: boolean;
  /** How long the step took, in milliseconds. */
  timing?: number;
  timingFromDisconnect?: number;
  timingFromLoad?: number;
  reason?: string;
  attempts?: number;
  /** The server's id for the message; only on "message_id_update", like `nonce` and `userLogin`. */
  id?: string;
  nonce?: string;
  userLogin?: string;
}

export interface ChatConnectionStatus {
  client: 'connected' | 'connecting' | 'disconnected';
  app: 'joined' | 'not_joined' | 'connected' | 'connecting' | 'joining' | 'reconnecting' | 'disconnected';
  joined?: boolean;
  /** Messages per second, on average. */
  averageChatRate: number;
  peakChatRate: number;
}

/** The server's id for a message that the viewer sent and already sees. */
export interface ChatMessageIdUpdate {
  id: string;
  nonce: string;
  userLogin: string;
  /** What the server's copy of the message shows beside the viewer's name. */
  badges?: ChatBadges;
  /** The copy's text, if the server has found emotes in it. */
  text?: { body: string; emotes: readonly ChatEmoteRange[] };
}

/** The parent message of a reply. */
export interface ChatReplyDetails {
  replyParentMsgId?: string;
  replyParentDisplayName?: string;
  replyParentUserLogin?: string;
  replyParentUserId?: string;
  replyParentMsgBody?: string;
  replyThreadParentMsgId?: string;
  replyThreadParentDisplayName?: string;
  replyThreadParentUserLogin?: string;
}

export interface SendChatMessageRequest {
  message: string;
  nonce: string | null;
  replyParentMessageID: string | null;
}

export interface SendChatMessageResult {
  /** Why the service dropped the message; none when it was delivered. */
  dropReason?: string | null;
  /** The server's id of a delivered message. */
  messageId?: string;
  /** The kind of user challenge that aborted the send. */
  challengeAbortedKind?: string;
}

/** Sends a message outside the chat socket. Rejects when the request fails. */
export type SendChatMessageTransport = (request: SendChatMessageRequest) => Promise<SendChatMessageResult>;

type On<Args extends unknown[]> = (handler: (...args: Args) => void) => () => void;

/** The connection as a chat store sees it. Each `on…` method returns an unsubscribe function. */
export interface ChatClient {
  /** The channel's user id, once known. Without it every message goes out on the socket. */
  channelID: string;
  onError: ((error: unknown) => void) | null;
  onSendChatMessage: SendChatMessageTransport | null;
  connect(): Promise<void>;
  disconnect(): void;
  /** Signs in with another token from the next connection on. */
  setToken(token: string): void;
  /**
   * Reconnects now if that is pending; else finds out whether the server still answers. Call it when the device is in use
   * again or its network has changed: neither closes a socket that has died.
   */
  checkConnection(): void;
  /**
   * Resolves with the drop reason, or null when delivered. Never rejects: failures go to `onError`, and the
   * viewer gets a notice. `onDeliveredAfterAll` is called if the message arrives although its request had failed.
   */
  send(text: string, reply?: ChatReplyDetails, onDeliveredAfterAll?: () => void): Promise<string | null>;
  /** Whether the request of an own message has failed. It may have been delivered all the same. */
  isUnconfirmed(nonce: string): boolean;
  /** Takes an own message for delivered whose copy was missed. `id` is the server's. */
  confirmSent(nonce: string, id: string): void;
  isConnected(): boolean;
  /** The emotes to mark in the viewer's own messages: token to emote id. */
  setEmoteTokenMap(emotes: ReadonlyMap<string, string>): void;
  /** The badges of the viewer's own messages: set id to version. */
  setSelfBadges(badges: ReadonlyMap<string, string>): void;
  /** The name colour of the viewer's own messages. */
  setSelfColor(color: string): void;
  startConnectionStatusTracking(intervalMs: number, report: (status: ChatConnectionStatus) => void): void;
  stopConnectionStatusTracking(): void;
  onLine: On<[ChatEvent]>;
  onMessage: On<[LibraryChatMessage]>;
  onModeration: On<[ChatModerationEvent]>;
  onRoomState: On<[ChatRoomState]>;
  onLifecycle: On<[ChatLifecycleEvent]>;
  onMessageIdUpdate: On<[ChatMessageIdUpdate]>;
  onOpen: On<[]>;
  /** `isUnexpected` is true when the connection was lost and a reconnect follows. */
  onClose: On<[isUnexpected: boolean]>;
}
