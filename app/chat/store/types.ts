import type { StoreApi } from 'zustand/vanilla';
import type { ChatReplyDetails, ChatSocketMessage, SendChatMessageTransport } from '../connection';
import type {
  ChannelPointsRewardLine,
  ChatBadges,
  ChatEvent,
  ChatLineEntry,
  ChatModerationAction,
  ModeratorActionInput,
  SubGiftLine,
} from '../events';
import type { RoomModes } from '../util';

export interface ActiveChatter {
  login: string;
  displayName: string;
}

/** Who is blocked, for surfaces that filter lines themselves. */
export interface BlockedGate {
  blockedUserIds: ReadonlySet<string>;
  revealedBlockedUserIds: ReadonlySet<string>;
  isModerator: boolean;
}

/** Times up to which all messages are deleted, in epoch milliseconds: everybody's, and those of single logins. */
export interface DeletedUntil {
  everybody: number;
  byLogin: ReadonlyMap<string, number>;
}

/** How a moderator sees removed messages: counted, or in place with who removed them. */
export type DeletedMessageDisplay = 'BRIEF' | 'DETAILED';

/** Delivers the connection's reliability events. */
export interface ChatReliabilityReporter {
  track(event: string, properties: Record<string, unknown>): void;
  resolveChannelId(channelLogin: string): Promise<string>;
  /** True if this viewer is in the sample whose events are reported. */
  sampling: boolean;
  heartbeatIntervalSec: number;
  screenName: string;
}

/** The state of a chat store. Every field is replaced, never changed in place. */
export interface ChatStoreState {
  /** The chat's lines, oldest first. */
  lines: readonly ChatLineEntry[];
  /** Lines from push messages that are shown between the others. */
  bridgeLines: readonly ChatLineEntry[];
  /** The viewer has scrolled away from the newest line. */
  paused: boolean;
  /** The keys of the lines that were shown when the pause began. */
  pausedWindow: ReadonlySet<string> | null;
  roomModes: RoomModes;
  connected: boolean;
  /** True while chat is disconnected because the viewer is banned here. */
  suspended: boolean;
  /** True while the server refuses the viewer's login, again and again. */
  loginRefused: boolean;
  /**
   * True while an own message may be in chat although its request has failed: its copy can be late, or lost together with the
   * connection. `confirmSent` finds out.
   */
  isSendInDoubt: boolean;
  /** The last gifts to the viewer. In a fast chat, their lines leave within seconds. */
  giftsToViewer: readonly SubGiftLine[];
  /** Messages that came while the chat was hidden. */
  unreadCount: number;
  chatHidden: boolean;
  /** Grows with each jump to the newest line. */
  scrollNonce: number;
  historyLoaded: boolean;
  historyMessageCount: number;
  blockedGate: BlockedGate;
  /** The ids of deleted messages that the store held, and of those that its lines answer. */
  deletedIds: ReadonlySet<string>;
  /** Covers the messages that had left the store when their author was banned, or the chat was cleared. */
  deletedUntil: DeletedUntil;
}

export interface ChatStoreActions {
  /**
   * Sends a message. Resolves with the drop reason, or null when delivered. `onDeliveredAfterAll` is called if the
   * message arrives although its request had failed; the notice about it is then gone.
   */
  send(text: string, reply?: ChatReplyDetails, onDeliveredAfterAll?: () => void): Promise<string | null>;
  /** Takes the recent messages, and confirms those of the viewer whose copies were missed. */
  confirmSent(recent: readonly ChatLineEntry[]): void;
  setPaused(paused: boolean): void;
  /** Jumps to the newest lines and resumes. */
  loadNewest(): void;
  /** Hides or shows the chat. Showing it again clears the unread count. */
  setChatHidden(hidden: boolean): void;
  /** In the background the store keeps the newest lines, and tells its listeners of them on return. */
  setIsBackground(isBackground: boolean): void;
  /** Adds the recent history, once. */
  prependHistory(entries: readonly ChatLineEntry[]): void;
  /** Adds the lines that were missed during a ban. */
  backfillHistory(entries: readonly ChatLineEntry[]): void;
  /** The recent chatters: the channel first, then the others by login. */
  getActiveChatters(): ActiveChatter[];
  /** The recent messages, oldest first. */
  getRecentMessages(): readonly ChatSocketMessage[];
  /** The entry's arrival order, for `mergeByArrival`; undefined for history. */
  getArrival(key: string): number | undefined;
  updateBridgeLines(update: (entries: readonly ChatLineEntry[]) => readonly ChatLineEntry[]): void;
  pushRewardRedemption(line: ChannelPointsRewardLine): void;
  /** Adds a notice of the app's own, such as a command's response. */
  pushNotice(body: string, noticeId?: string): void;
  /** Adds a line that the app made, such as a callout's echo. */
  pushLine(line: ChatEvent): void;
  pushRestrictedLowTrust(line: ChatEvent): void;
  pushUnbanNotice(note: string | null | undefined, requestId: string): void;
  applyModerationAction(action: ChatModerationAction): void;
  addModeratorActionLine(input: ModeratorActionInput): void;
  setIsModerator(isModerator: boolean): void;
  setDeletedMessageDisplay(display: DeletedMessageDisplay): void;
  setBlockedUserIds(userIds: ReadonlySet<string>): void;
  revealBlockedUser(userId: string): void;
  setChatDelayMs(delayMs: number): void;
  /** The channel's user id, which sending over GraphQL needs. */
  setChannelID(channelID: string): void;
  setChannelDisplayName(displayName: string): void;
  setEmoteTokenMap(emotes: ReadonlyMap<string, { id: string }>): void;
  /** The badges of the viewer's local echoes, until the server reports newer ones. */
  setSelfBadges(badges: ChatBadges): void;
  /** The name colour of the viewer's local echoes, until the server reports a newer one. */
  setSelfColor(color: string): void;
  /**
   * Installs the GraphQL transport. With null, removes it only if it is still `installed`, so that a late
   * cleanup can't remove its successor.
   */
  setSendChatMessage(
    transport: SendChatMessageTransport | null,
    installed?: SendChatMessageTransport | null,
  ): void;
  /**
   * Tells whether there is a network. Call it at each change: a connection can die when one network follows another. Losing
   * it changes nothing yet, because a connection survives a short gap.
   */
  setNetworkOnline(isOnline: boolean): void;
  /** Takes the token of a new login by the same viewer. */
  setToken(token: string): void;
  suspendConnection(): void;
  reconnect(): void;
  setReliabilityReporter(reporter: ChatReliabilityReporter | null): void;
  flushReliabilityBacklog(): void;
  disconnect(): void;
}

/** One channel's chat, shared by everything that shows it. Actions are called on `getState()`. */
export type ChatStore = StoreApi<ChatStoreState & ChatStoreActions>;
