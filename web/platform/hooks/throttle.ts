/** Runs a call at once and, of those that follow within `durationMs`, only the last, when that time is over. */
export class Throttle {
  private timer: number | undefined;
  private trailing: (() => void) | undefined;

  constructor(
    private readonly durationMs: number,
    private readonly options: { skipTrailing?: boolean } = {},
  ) {}

  invoke(fn: () => void): void {
    if (this.timer !== undefined) {
      this.trailing = fn;
      return;
    }
    this.timer = window.setTimeout(() => {
      try {
        if (!this.options.skipTrailing) this.trailing?.();
      } finally {
        this.clear();
      }
    }, this.durationMs);
    fn();
  }

  clear(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    this.trailing = undefined;
  }
}
