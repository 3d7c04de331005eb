import { clock, createBackoff, type TimerHandle } from '#app/platform';
import {
  consumeNetworkRetry,
  createNetworkRetryBudget,
  forgiveNetworkRetryTotal,
  resetNetworkRetryBudget,
} from './retry-budget';

const RETRIES_WITHOUT_BUDGET = 3;

interface RetriesOptions {
  /** The content and its load in progress. */
  current(): { contentKey: string; playbackKey: string; usesRetryBudget: boolean };
  /** Loads the same address anew, unless another load has begun. */
  reload(playbackKey: string): void;
  /** Asks for a new token; answers whether the content has any. */
  renewToken(): boolean;
}

/** Whether a load that failed is tried again. One for each player: its counts begin anew with each content. */
export function createRetries({ current, reload, renewToken }: RetriesOptions) {
  const budget = createNetworkRetryBudget();
  // The first retry comes at once, the next ones leave the network some time.
  const backoff = createBackoff({ baseMs: 1000, capMs: 8000 });
  let contentKey: string | null = null;
  let count = 0;
  let isFirst = true;
  let reloading: string | null = null;
  let refused: string | null = null;
  let timer: TimerHandle;

  function start(): void {
    refused = null;
    isFirst = true;
    backoff.reset();
  }

  function follow(key: string): void {
    if (contentKey === key) return;
    contentKey = key;
    count = 0;
    start();
    resetNetworkRetryBudget(budget);
  }

  function schedule(playbackKey: string): void {
    reloading = playbackKey;
    const waitMs = isFirst ? 0 : backoff.next();
    isFirst = false;
    clock().clearTimeout(timer);
    timer = clock().setTimeout(() => reload(playbackKey), waitMs);
  }

  return {
    /** Once until the content plays: a service that refuses every token would else be asked without end. */
    withFreshToken(): boolean {
      const { contentKey: key, playbackKey } = current();
      follow(key);
      // A load can fail more than once before the next one begins.
      if (refused !== null) return refused === playbackKey;
      if (!renewToken()) return false;
      refused = playbackKey;
      return true;
    },

    afterNetworkError(): boolean {
      const { contentKey: key, playbackKey, usesRetryBudget } = current();
      follow(key);
      if (usesRetryBudget) {
        const answer = consumeNetworkRetry(budget, playbackKey, clock().now());
        if (answer === 'armed') schedule(playbackKey);
        return answer !== 'exhausted';
      }
      if (reloading === playbackKey) return true;
      if (count >= RETRIES_WITHOUT_BUDGET) return false;
      count++;
      schedule(playbackKey);
      return true;
    },

    /** The load in progress plays. */
    confirm(): void {
      start();
      forgiveNetworkRetryTotal(budget, current().playbackKey);
    },

    cancel: () => clock().clearTimeout(timer),
  };
}
