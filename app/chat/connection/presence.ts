import type { Clock } from '#app/platform';
import type { ChatLifecycleEvent } from './chat-client';
import { TimedStep } from './timed-step';

/** How long the server may take to confirm that the client joined or left. */
const ACK_TIMEOUT_MS = 10_000;
const NO_ACKNOWLEDGEMENT = 'received no acknowledgement';
const MAX_REASON_LENGTH = 200;

export interface PresenceOptions {
  channel: string;
  clock: Clock;
  ackTimeoutMs?: number;
  /** When the app was loaded, in epoch milliseconds. */
  getLoadTimeOrigin?(): number;
  emit(event: ChatLifecycleEvent): void;
}

/** Tracks whether the client has joined its channel, and reports join and part events. */
export class ChannelPresence {
  isJoined = false;
  hasEverJoined = false;
  private readonly join: TimedStep;
  private readonly part: TimedStep;
  /** While set, the next join follows a lost connection. */
  private lastDisconnectAt: number | null = null;

  constructor(private readonly options: PresenceOptions) {
    const { clock, ackTimeoutMs = ACK_TIMEOUT_MS } = options;
    this.join = new TimedStep(clock, ackTimeoutMs, () => this.failJoin(NO_ACKNOWLEDGEMENT));
    this.part = new TimedStep(clock, ackTimeoutMs, () => this.failPart(NO_ACKNOWLEDGEMENT));
  }

  get isJoining(): boolean {
    return this.join.isOpen;
  }

  get isParting(): boolean {
    return this.part.isOpen;
  }

  beginJoin(): void {
    this.isJoined = false;
    this.join.open();
    this.emit({ kind: 'joining', isReconnect: this.isReconnect });
  }

  joined(): void {
    const { clock, getLoadTimeOrigin } = this.options;
    const now = clock.now();
    const timing = this.join.close();
    const isFirst = !this.hasEverJoined;
    this.isJoined = true;
    this.hasEverJoined = true;
    if (isFirst) this.emit({ kind: 'room_join' });
    if (timing === null) return;
    const { isReconnect, lastDisconnectAt } = this;
    const loadedAt = isReconnect ? 0 : (getLoadTimeOrigin?.() ?? 0);
    this.lastDisconnectAt = null;
    this.emit({
      kind: 'join_success',
      isReconnect,
      timing,
      timingFromDisconnect: lastDisconnectAt === null ? 0 : now - lastDisconnectAt,
      timingFromLoad: loadedAt > 0 ? now - loadedAt : 0,
    });
  }

  failJoin(reason: string): void {
    const timing = this.join.close();
    if (timing === null) return;
    const { isReconnect } = this;
    this.emit({ kind: 'join_failure', isReconnect, timing, reason: reason.slice(0, MAX_REASON_LENGTH) });
  }

  /** Cancels a pending join without reporting it: the viewer left first. */
  abandonJoin(): void {
    this.join.close();
  }

  beginPart(): void {
    this.part.open();
  }

  parted(): void {
    const timing = this.part.close();
    this.isJoined = false;
    if (timing !== null) this.emit({ kind: 'part_success', timing });
  }

  failPart(reason: string): void {
    const timing = this.part.close();
    if (timing !== null) this.emit({ kind: 'part_failure', timing, reason });
  }

  /** Called when the connection drops. */
  lost(reason: string): void {
    this.isJoined = false;
    this.failPart(reason);
    this.lastDisconnectAt = this.options.clock.now();
  }

  private get isReconnect(): boolean {
    return this.lastDisconnectAt !== null;
  }

  private emit(event: Omit<ChatLifecycleEvent, 'channel'>): void {
    this.options.emit({ channel: this.options.channel, ...event });
  }
}
