import type { Clock, TimerHandle } from '#app/platform';
import type { ChatEvent } from '../events';

/** Lines that may wait at once. A full queue loses its oldest. */
export const MAX_BUFFER_SIZE = 900;

/** Holds lines back for the channel's chat delay. All wait equally long, so one timer serves the oldest. */
export class DelayQueue {
  /** Due times use the monotonic clock, so that setting the phone's time back can't stall chat. */
  private waiting: { line: ChatEvent; receivedAt: number }[] = [];
  private timer: TimerHandle = null;

  constructor(
    private readonly clock: Clock,
    private delayMs: number,
    private readonly release: (line: ChatEvent) => void,
  ) {}

  get isOn(): boolean {
    return this.delayMs > 0;
  }

  add(line: ChatEvent): void {
    if (this.waiting.length >= MAX_BUFFER_SIZE) this.waiting.shift();
    this.waiting.push({ line, receivedAt: this.clock.monotonic() });
    if (this.waiting.length === 1) this.schedule();
  }

  /** Changes the delay, also for lines that are already queued. */
  setDelay(delayMs: number): void {
    if (delayMs === this.delayMs) return;
    this.delayMs = delayMs;
    this.schedule();
  }

  drop(isDropped: (line: ChatEvent) => boolean): void {
    this.waiting = this.waiting.filter(({ line }) => !isDropped(line));
  }

  clear(): void {
    this.waiting = [];
    this.clock.clearTimeout(this.timer);
  }

  private schedule(): void {
    this.clock.clearTimeout(this.timer);
    const oldest = this.waiting[0];
    if (!oldest) return;
    const waitMs = oldest.receivedAt + this.delayMs - this.clock.monotonic();
    if (waitMs > 0) this.timer = this.clock.setTimeout(() => this.releaseDue(), waitMs);
    else this.releaseDue();
  }

  private releaseDue(): void {
    const now = this.clock.monotonic();
    const firstNotDue = this.waiting.findIndex(({ receivedAt }) => receivedAt + this.delayMs > now);
    const due = this.waiting.splice(0, firstNotDue < 0 ? this.waiting.length : firstNotDue);
    for (const { line } of due) this.release(line);
    this.schedule();
  }
}
