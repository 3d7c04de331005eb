import { isLocalEchoId } from '../connection';
import {
  type ChatEvent,
  type ChatLineEntry,
  type ChatMessageEvent,
  type ChatRoomState,
  isChatMessage,
  isRepliableMessage,
} from '../events';
import { foldRoomModeLine, foldRoomModeSnapshot, type ScheduleFlush } from '../util';
import { gateEntries } from './blocked';
import { keepNewest, MAX_VISIBLE_SIZE, type Trimmed, trimPaused } from './transcript';
import type { ChatStoreState } from './types';

/** Lines kept when the viewer comes back to a fast chat. */
export const REDUCED_BUFFER_MAX = 20;
const MAX_ARRIVALS = 3600;
/** The most deleted ids to remember: far more than the lines that could still refer to one. */
const MAX_DELETED_IDS = 2000;

type Entries = readonly ChatLineEntry[];

const isMarked = (line: ChatEvent, fields: Partial<ChatMessageEvent>): boolean =>
  Object.entries(fields).every(([name, value]) => line[name as keyof ChatEvent] === value);

export interface ChatLinesOptions {
  channel: string;
  get(): ChatStoreState;
  set(changes: Partial<ChatStoreState>): void;
  scheduleFlush: ScheduleFlush;
  /** Read at each flush, to set the state's connected flag. */
  isConnected(): boolean;
}

/**
 * Batches lines into the store. Lines wait in `pending` under their keys, and one flush commits them all in a
 * single state update.
 */
export class ChatLines {
  private pending: ChatLineEntry[] = [];
  /** Ids of all pending and shown lines, for deduplication. */
  private seenIds = new Set<string>();
  private arrivals = new Map<string, number>();
  private nextSequence = 0;
  private nextArrival = 0;
  private pendingUnread = 0;
  private hasHistory = false;
  private isFlushScheduled = false;
  private isDisposed = false;
  /** Fields that the next flush writes on lines, by key. */
  private marks = new Map<string, Partial<ChatMessageEvent>>();
  private repliedIds = new Set<string>();
  private deletedIds: string[] = [];
  private roomState: ChatRoomState | null = null;

  constructor(private readonly options: ChatLinesOptions) {}

  push(line: ChatEvent): void {
    if (line.id !== '') {
      if (this.seenIds.has(line.id)) return;
      this.seenIds.add(line.id);
    }
    const entry = { key: line.id || this.newKey(), line };
    if (this.needsSeparator(line)) this.pend(this.makeSeparator());
    this.pend(entry);
    if (this.options.get().chatHidden && isChatMessage(line)) this.pendingUnread++;
    this.schedule();
  }

  schedule(): void {
    if (this.isFlushScheduled) return;
    this.isFlushScheduled = true;
    this.options.scheduleFlush(() => this.flush());
  }

  flush(): void {
    this.isFlushScheduled = false;
    if (this.isDisposed) return;
    const state = this.options.get();
    const changes: Partial<ChatStoreState> = {};
    if (!state.connected && this.options.isConnected()) changes.connected = true;
    const added = this.pending;
    this.pending = [];
    const lines = this.writeMarks(added.length > 0 ? [...state.lines, ...added] : state.lines);
    if (lines !== state.lines) {
      changes.lines = this.trim(state.paused ? trimPaused(lines, state.pausedWindow) : keepNewest(lines));
    }
    const roomModes = this.foldRoomModes(added);
    if (roomModes !== state.roomModes) changes.roomModes = roomModes;
    if (this.deletedIds.length > 0) changes.deletedIds = this.takeDeletedIds(state.deletedIds);
    if (this.pendingUnread > 0) changes.unreadCount = state.unreadCount + this.pendingUnread;
    this.pendingUnread = 0;
    if (Object.keys(changes).length > 0) this.options.set(changes);
    this.pruneArrivals();
  }

  /** Stops all further state updates. */
  dispose(): void {
    this.isDisposed = true;
  }

  /** All retained lines, shown and pending. */
  current(): Entries {
    return [...this.options.get().lines, ...this.pending];
  }

  /** Whether the newest lines, shown or pending, have these types in this order. */
  endsWith(...types: ChatEvent['type'][]): boolean {
    const newest = this.current().slice(-types.length);
    return types.every((type, at) => newest[at]?.line.type === type);
  }

  /** Writes fields on a message. Like new lines, this reaches the state with the next flush. */
  mark(key: string, fields: Partial<ChatMessageEvent>): void {
    this.marks.set(key, { ...this.marks.get(key), ...fields });
    this.schedule();
  }

  /** Marks the message that another one answers, unless it was removed. */
  markReplied(parentMsgId: string): void {
    this.repliedIds.add(parentMsgId);
    this.schedule();
  }

  noteDeleted(entries: Entries): void {
    for (const { line } of entries) if (line.id !== '') this.deletedIds.push(line.id);
    if (this.deletedIds.length > 0) this.schedule();
  }

  /** Gives a local echo the id that the server assigned. The line's key doesn't change. */
  setServerId(nonce: string, id: string): void {
    const own = this.current().find(
      ({ line }) => isChatMessage(line) && line.clientNonce === nonce && isLocalEchoId(line.id),
    );
    if (!own) return;
    this.seenIds.delete(own.line.id);
    this.seenIds.add(id);
    this.mark(own.key, { id });
    // Flush now: deletions and replies refer to the message by this id.
    this.flush();
  }

  setRoomState(roomState: ChatRoomState): void {
    this.roomState = roomState;
    this.schedule();
  }

  getArrival = (key: string): number | undefined => this.arrivals.get(key);

  setPaused(paused: boolean): void {
    if (this.options.get().paused === paused) return;
    this.flush();
    const { lines } = this.options.get();
    if (paused) {
      const pausedWindow = lines.length > 0 ? new Set(lines.map(({ key }) => key)) : null;
      this.options.set({ paused, pausedWindow });
    } else {
      this.options.set({ lines: this.trim(keepNewest(lines)), paused, pausedWindow: null });
    }
  }

  loadNewest(): void {
    this.flush();
    const { lines, paused, scrollNonce } = this.options.get();
    const { kept, dropped } = keepNewest(lines);
    this.forget(dropped);
    const isMoved = paused || dropped.length > 0;
    const resumed = isMoved ? { lines: kept, paused: false, pausedWindow: null } : {};
    this.options.set({ ...resumed, scrollNonce: scrollNonce + 1 });
  }

  /** Drops all but the newest lines, for a viewer who returns to a fast chat. */
  reduce(): void {
    this.flush();
    const trimmed = keepNewest(this.options.get().lines, REDUCED_BUFFER_MAX);
    if (trimmed.dropped.length > 0) this.options.set({ lines: this.trim(trimmed), pausedWindow: null });
  }

  prependHistory(entries: Entries): void {
    if (this.options.get().historyLoaded) return;
    this.flush();
    const { lines } = this.options.get();
    const room = Math.max(0, MAX_VISIBLE_SIZE - lines.length);
    const kept = keepNewest(this.unknownOf(entries), room).kept;
    this.remember(kept);
    if (entries.length > 0) this.hasHistory = true;
    this.options.set({
      lines: this.writeMarks([...kept, ...lines]),
      historyLoaded: true,
      historyMessageCount: kept.length,
    });
  }

  /** Inserts missed lines after the older ones. */
  backfillHistory(entries: Entries): void {
    this.flush();
    const { lines, paused, pausedWindow } = this.options.get();
    const missed = this.unknownOf(entries);
    const since = missed[0]?.line.vmxSentTs;
    if (since === undefined) return;
    const at = lines.findLastIndex(({ line }) => line.vmxSentTs > 0 && line.vmxSentTs <= since) + 1;
    this.remember(missed);
    const filled = this.writeMarks([...lines.slice(0, at), ...missed, ...lines.slice(at)]);
    this.hasHistory = true;
    this.options.set({ lines: this.trim(paused ? trimPaused(filled, pausedWindow) : keepNewest(filled)) });
  }

  updateBridgeLines(update: (entries: Entries) => Entries): void {
    const bridgeLines = update(this.options.get().bridgeLines);
    for (const { key } of bridgeLines) this.noteArrival(key);
    this.options.set({ bridgeLines });
  }

  /** Removes the newest line that matches, if one does. */
  removeNewest(matches: (line: ChatEvent) => boolean): void {
    const inPending = this.pending.findLastIndex(({ line }) => matches(line));
    if (inPending >= 0) {
      this.pending.splice(inPending, 1);
      return;
    }
    const { lines } = this.options.get();
    const at = lines.findLastIndex(({ line }) => matches(line));
    if (at >= 0) this.options.set({ lines: lines.filter((_, index) => index !== at) });
  }

  clear(): void {
    this.seenIds.clear();
    this.options.set({ lines: [], pausedWindow: null });
  }

  private newKey(): string {
    return `seq-${this.nextSequence++}`;
  }

  private pend(entry: ChatLineEntry): void {
    this.noteArrival(entry.key);
    this.pending.push(entry);
  }

  private noteArrival(key: string): void {
    if (!this.arrivals.has(key)) this.arrivals.set(key, this.nextArrival++);
  }

  /** Whether a separator goes between the history (ending in the welcome) and this first live line. */
  private needsSeparator(line: ChatEvent): boolean {
    if (!this.hasHistory || line.type === 'chatconnected') return false;
    const { lines } = this.options.get();
    const newest = this.pending.at(-1) ?? lines.at(-1);
    if (newest?.line.type !== 'chatconnected') return false;
    return ![...this.pending, ...lines].some((entry) => entry.line.type === 'liveseparator');
  }

  private makeSeparator(): ChatLineEntry {
    const { channel } = this.options;
    return { key: this.newKey(), line: { type: 'liveseparator', id: '', vmxSentTs: 0, channel } };
  }

  private writeMarks(entries: Entries): Entries {
    const { marks, repliedIds } = this;
    if (marks.size === 0 && repliedIds.size === 0) return entries;
    this.marks = new Map();
    this.repliedIds = new Set();
    const marked = [...entries];
    let hasChanged = false;
    // Changes usually target a recent line.
    const change = (at: number, write: (line: ChatEvent) => ChatEvent) => {
      const entry = marked[at];
      const line = entry && write(entry.line);
      if (!line || line === entry.line) return;
      marked[at] = { key: entry.key, line };
      hasChanged = true;
    };
    for (const [key, fields] of marks) {
      const at = marked.findLastIndex((entry) => entry.key === key);
      change(at, (line) => (isMarked(line, fields) ? line : ({ ...line, ...fields } as ChatEvent)));
    }
    for (const id of repliedIds) {
      const at = marked.findLastIndex(
        ({ line }) => line.id === id && isRepliableMessage(line) && !line.deleted && !line.hasReply,
      );
      change(at, (line) => ({ ...line, hasReply: true }) as ChatEvent);
    }
    return hasChanged ? marked : entries;
  }

  private takeDeletedIds(before: ReadonlySet<string>): ReadonlySet<string> {
    const ids = [...before, ...this.deletedIds];
    this.deletedIds = [];
    return new Set(ids.slice(-MAX_DELETED_IDS));
  }

  /** Folds mode notices into the room modes. Notices carry no duration, so the room state wins. */
  private foldRoomModes(added: Entries) {
    const { roomModes } = this.options.get();
    const folded = added.reduce((modes, { line }) => foldRoomModeLine(modes, line), roomModes);
    return this.roomState ? foldRoomModeSnapshot(folded, this.roomState) : folded;
  }

  private trim({ kept, dropped }: Trimmed): Entries {
    this.forget(dropped);
    return kept;
  }

  private forget(entries: Entries): void {
    for (const { key, line } of entries) {
      this.seenIds.delete(line.id);
      this.arrivals.delete(key);
    }
  }

  /** The history entries that are new to the store and pass the block list. */
  private unknownOf(entries: Entries): Entries {
    const { lines, blockedGate } = this.options.get();
    const known = new Set(lines.flatMap(({ key, line }) => [key, line.id]));
    return gateEntries(entries, blockedGate).filter(
      ({ key, line }) => !known.has(key) && !known.has(line.id || key),
    );
  }

  private remember(history: Entries): void {
    for (const { line } of history) {
      if (line.id !== '') this.seenIds.add(line.id);
      if (isRepliableMessage(line) && line.reply) this.markReplied(line.reply.parentMsgId);
    }
  }

  private pruneArrivals(): void {
    if (this.arrivals.size <= MAX_ARRIVALS) return;
    const { lines, bridgeLines } = this.options.get();
    const live = new Set([...lines, ...bridgeLines, ...this.pending].map(({ key }) => key));
    for (const key of this.arrivals.keys()) if (!live.has(key)) this.arrivals.delete(key);
  }
}
