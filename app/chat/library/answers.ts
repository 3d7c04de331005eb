/*
 * Turns a response that arrives later into a settled promise: `wait` stores an entry with a timer,
 * and the first answer, rejection or timeout removes it through `take`, so later ones find nothing
 * and do nothing.
 */
import type { Clock, TimerHandle } from '#app/platform';

interface Waiting {
  resolve(): void;
  reject(error: Error): void;
  timer: TimerHandle;
}

/** Requests that await the server's response, keyed by nonce or timestamp. */
export class PendingAnswers {
  private readonly waiting = new Map<string, Waiting>();

  constructor(private readonly clock: Clock) {}

  /**
   * `key` must be unique among the pending requests, since the map holds one entry per key.
   */
  wait(key: string, timeoutMs: number): Promise<void> {
    return new Promise((resolve, reject) => {
      const timer = this.clock.setTimeout(() => this.reject(key, new Error('No answer in time')), timeoutMs);
      this.waiting.set(key, { resolve, reject, timer });
    });
  }

  resolve(key: string): void {
    this.take(key)?.resolve();
  }

  reject(key: string, error: Error): void {
    this.take(key)?.reject(error);
  }

  rejectAll(error: Error): void {
    // Walks a copy of the keys, because each `reject` deletes from the map.
    for (const key of [...this.waiting.keys()]) this.reject(key, error);
  }

  private take(key: string): Waiting | undefined {
    const waiting = this.waiting.get(key);
    if (waiting) this.clock.clearTimeout(waiting.timer);
    this.waiting.delete(key);
    return waiting;
  }
}
