import type { Clock, TimerHandle } from '#app/platform';

const SAMPLE_MS = 1000;
const SAMPLES = 3;

export interface ChatRates {
  averageChatRate: number;
  peakChatRate: number;
}

/** Counts messages by the second and reports the rates at every interval. */
export class ChatRateTracker {
  private samples: number[] = [];
  private count = 0;
  private peak = 0;
  private timers: TimerHandle[] = [];

  constructor(private readonly clock: Clock) {}

  countMessage(): void {
    this.count++;
  }

  start(intervalMs: number, report: (rates: ChatRates) => void): void {
    this.stop();
    this.samples = [];
    this.count = 0;
    this.peak = 0;
    this.timers = [
      this.clock.setInterval(() => this.sample(), SAMPLE_MS),
      this.clock.setInterval(() => report(this.takeRates()), Math.max(1, intervalMs)),
    ];
  }

  stop(): void {
    for (const timer of this.timers.splice(0)) this.clock.clearInterval(timer);
  }

  private sample(): void {
    this.samples = [...this.samples, this.count].slice(-SAMPLES);
    this.peak = Math.max(this.peak, this.count);
    this.count = 0;
  }

  private takeRates(): ChatRates {
    const total = this.samples.reduce((sum, count) => sum + count, 0);
    const peakChatRate = this.peak;
    this.peak = 0;
    return { averageChatRate: Math.round(total / (this.samples.length || 1)), peakChatRate };
  }
}
