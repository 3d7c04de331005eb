import type { Clock, TimerHandle } from '#app/platform';

/** A step, such as a join, that the server must confirm before a timeout. */
export class TimedStep {
  private startedAt: number | null = null;
  private timer: TimerHandle = null;

  constructor(
    private readonly clock: Clock,
    private readonly limitMs: number,
    private readonly onTimeout: () => void,
  ) {}

  get isOpen(): boolean {
    return this.startedAt !== null;
  }

  open(): void {
    this.close();
    this.startedAt = this.clock.now();
    this.timer = this.clock.setTimeout(this.onTimeout, this.limitMs);
  }

  /** Ends the step. Returns its duration in milliseconds, or null when it wasn't open. */
  close(): number | null {
    const { startedAt } = this;
    this.clock.clearTimeout(this.timer);
    this.startedAt = null;
    return startedAt === null ? null : this.clock.now() - startedAt;
  }
}
