/*
 * Counts messages between heartbeats and derives an average and a peak rate per second. start
 * opens a window and reports at a fixed interval; the counters are reset after each report, so the
 * report still sees the full window.
 */
import type { Clock, TimerHandle } from '#app/platform';

/** How many messages came since the last heartbeat, and in the busiest second. */
export class HeartbeatRates {
  private count = 0;
  private windowStartedAt = 0;
  private peak = 0;
  private second = 0;
  private secondCount = 0;
  private timer: TimerHandle = null;

  constructor(private readonly clock: Clock) {}

  countMessage(): void {
    this.count++;
    // Seconds are cut at whole clock seconds, not measured from the first message. Nine messages
    // in second 1000 and three in second 1001 give a secondCount of 9 and then 3, and the peak
    // stays 9.
    const second = Math.floor(this.clock.now() / 1000);
    this.secondCount = second === this.second ? this.secondCount + 1 : 1;
    this.second = second;
    this.peak = Math.max(this.peak, this.secondCount);
  }

  start(intervalMs: number, report: () => void): void {
    // Clears an earlier interval, so a second start replaces the first instead of reporting twice.
    this.stop();
    this.begin();
    this.timer = this.clock.setInterval(() => {
      report();
      this.begin();
    }, intervalMs);
  }

  stop(): void {
    this.clock.clearInterval(this.timer);
  }

  current(): { averageChatRate: number; peakChatRate: number } {
    // Counts at least one second, which avoids dividing by zero and inflated rates: 5 messages
    // after 200 ms give 5, not 25.
    const seconds = Math.max(1, (this.clock.now() - this.windowStartedAt) / 1000);
    return { averageChatRate: this.count / seconds, peakChatRate: this.peak };
  }

  private begin(): void {
    this.count = 0;
    this.peak = 0;
    this.secondCount = 0;
    this.windowStartedAt = this.clock.now();
  }
}
