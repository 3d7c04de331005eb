import { clock, getNetworkType, type Logger, lifecycle, type TimerHandle } from '#app/platform';
import type { FeedInteractionInput } from './interaction';

export interface InteractionBatcherOptions {
  /** Uploads a batch, and resolves with the ids that the service accepted. */
  onFlush(
    interactions: FeedInteractionInput[],
    about: { isFinalBatch: boolean },
  ): Promise<readonly string[]> | readonly string[];
  batchInterval?: number;
  maxBatchSize?: number;
  /** The total number of attempts per interaction. */
  maxRetries?: number;
  logger?: Pick<Logger, 'log'>;
  reportError?(error: unknown, info: { category: string }): void;
}

/** How long an interaction waits for others that are sent anyway, if nobody needs it soon. */
const PATIENT_WAIT_MS = 30_000;

/** How many interactions wait while the phone is offline. The oldest are dropped first. */
const MAX_QUEUED = 1_000;

interface Entry {
  interaction: FeedInteractionInput;
  retryCount: number;
}

/** Uploads interactions in batches, one at a time, and retries those that the service didn't accept. */
export class InteractionBatcher {
  private readonly options: Required<Omit<InteractionBatcherOptions, 'logger' | 'reportError'>> &
    InteractionBatcherOptions;
  private queue: Entry[] = [];
  private timer: TimerHandle | null = null;
  /** When the timer fires, by the monotonic clock. */
  private dueAt = 0;
  private running: Promise<void> | null = null;
  private isDestroyed = false;

  constructor(options: InteractionBatcherOptions) {
    this.options = { batchInterval: 1_000, maxBatchSize: 100, maxRetries: 3, ...options };
  }

  /** With `isPatient`, the interaction causes no request of its own for a while: it leaves with the next ones. */
  add(interaction: FeedInteractionInput, { isPatient = false } = {}): void {
    if (this.isDestroyed) {
      this.options.logger?.log('warn', 'Cannot add interaction to destroyed batcher');
      return;
    }
    this.queue.push({ interaction, retryCount: 0 });
    if (this.queue.length > MAX_QUEUED) this.queue.shift();
    // In the background the phone holds timers and may end the app.
    if (lifecycle().getState() === 'background') queueMicrotask(() => void this.flush());
    else this.flushLater(isPatient ? PATIENT_WAIT_MS : undefined);
    if (this.queue.length >= this.options.maxBatchSize) void this.flush();
  }

  async flush(isFinalBatch = false): Promise<void> {
    this.cancelTimer();
    if (this.running || this.queue.length === 0) return;
    // Offline the attempt would fail, and each interaction has only a few.
    if (getNetworkType() === 'none' && !isFinalBatch) return this.flushLater();
    this.running = this.sendBatch(isFinalBatch).finally(() => {
      this.running = null;
    });
    await this.running;
    if (this.queue.length > 0) this.flushLater();
  }

  /** Sends everything that is left, including retries from a batch in flight. */
  async destroy(): Promise<void> {
    if (this.isDestroyed) return;
    this.isDestroyed = true;
    this.cancelTimer();
    // Send synchronously when idle: the page may be gone by the next turn.
    if (this.running) await this.running;
    await this.flush(true);
  }

  getQueueLength(): number {
    return this.queue.length;
  }

  isDestroyedState(): boolean {
    return this.isDestroyed;
  }

  private async sendBatch(isFinalBatch: boolean): Promise<void> {
    const { onFlush, maxBatchSize, logger, reportError } = this.options;
    const batch = this.queue.splice(0, isFinalBatch ? this.queue.length : maxBatchSize);
    let accepted: ReadonlySet<string> = new Set();
    try {
      accepted = new Set(
        await onFlush(
          batch.map(({ interaction }) => interaction),
          { isFinalBatch },
        ),
      );
    } catch (error) {
      logger?.log('error', 'Flush failed', error);
      reportError?.(error, { category: 'interaction-batcher' });
    }
    if (isFinalBatch) return;
    for (const entry of batch) if (!accepted.has(entry.interaction.interactionID)) this.requeue(entry);
  }

  private requeue({ interaction, retryCount }: Entry): void {
    const { maxRetries, logger } = this.options;
    const attempts = retryCount + 1;
    if (attempts < maxRetries) {
      this.queue.unshift({ interaction, retryCount: attempts });
    } else {
      logger?.log(
        'warn',
        `Dropping interaction ${interaction.interactionID} after ${maxRetries} failed attempts`,
      );
    }
  }

  private flushLater(waitMs = this.options.batchInterval): void {
    const dueAt = clock().monotonic() + waitMs;
    if (this.isDestroyed || (this.timer !== null && this.dueAt <= dueAt)) return;
    this.cancelTimer();
    this.dueAt = dueAt;
    this.timer = clock().setTimeout(() => {
      this.timer = null;
      void this.flush();
    }, waitMs);
  }

  private cancelTimer(): void {
    if (this.timer !== null) clock().clearTimeout(this.timer);
    this.timer = null;
  }
}
