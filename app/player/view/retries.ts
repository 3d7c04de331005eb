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
  /** Reloads the same address, unless another load has begun. */
  reload(playbackKey: string): void;
  /** Fetches a new token. Returns false for content that has no token. */
  renewToken(): boolean;
}

/** Decides whether a failed load is retried. One per player; the counts reset with each content. */
export function createRetries({ current, reload, renewToken }: RetriesOptions) {
  const budget = createNetworkRetryBudget();
  // The first retry is immediate; later ones back off.
  const backoff = createBackoff({ baseMs: 1000, capMs: 8000 });
  let contentKey: string | null = null;
  let count = 0;
  let isFirst = true;
  /** The failed load for which a reload is planned, by its playback key. */
  let reloading: string | null = null;
  /** The load whose token was refused, by its playback key; null once a load works. */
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
    /**
     * Retries with a new token, once until playback starts: a service that refuses every token would cause a
     * loop.
     */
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

    /** Call when the current load has a picture, which a paused one has, too, or plays. */
    confirm(): void {
      start();
      forgiveNetworkRetryTotal(budget, current().playbackKey);
    },

    cancel: () => clock().clearTimeout(timer),
  };
}
