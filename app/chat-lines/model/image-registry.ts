import { clock, createListeners, type Listeners, type TimerHandle } from '#app/platform';

/** How long rows wait for an image before rendering it anyway. */
export const PREFETCH_TIMEOUT_MS = 15_000;
/** How long an image then counts as loaded or timed out. */
export const LOADED_TTL_MS = 30_000;

export type CoalescedImageRole = 'image' | 'wait';
export type PrefetchImage = (url: string) => Promise<unknown>;

interface Entry {
  /** In "timed-out" the prefetch is still running, but rows no longer wait for it. */
  state: 'idle' | 'in-flight' | 'timed-out' | 'loaded';
  holders: Set<string>;
  released: Set<string>;
  listeners: Listeners;
  lifetime?: TimerHandle;
  /** Identifies the running prefetch, so that one that was superseded changes nothing when it ends. */
  prefetch?: object;
}

/** Shares one prefetch between all rows with the same image, so that they reveal it together. */
export function createImageRegistry(prefetchImage: PrefetchImage) {
  const entries = new Map<string, Entry>();

  function entryOf(url: string): Entry {
    let entry = entries.get(url);
    if (!entry) {
      entry = { state: 'idle', holders: new Set(), released: new Set(), listeners: createListeners() };
      entries.set(url, entry);
    }
    return entry;
  }

  function forgetIfUnused(url: string, { state, holders, listeners }: Entry): void {
    if (state === 'idle' && holders.size === 0 && listeners.size === 0) entries.delete(url);
  }

  function live(url: string, entry: Entry, state: 'loaded' | 'timed-out'): void {
    clock().clearTimeout(entry.lifetime);
    entry.state = state;
    entry.lifetime = clock().setTimeout(() => {
      entry.state = 'idle';
      forgetIfUnused(url, entry);
    }, LOADED_TTL_MS);
  }

  function release(entry: Entry): void {
    for (const holder of entry.holders) entry.released.add(holder);
    entry.listeners.notify();
  }

  async function startPrefetch(url: string, entry: Entry): Promise<void> {
    const prefetch = {};
    entry.prefetch = prefetch;
    entry.state = 'in-flight';
    const timeout = clock().setTimeout(() => {
      if (entry.prefetch !== prefetch) return;
      live(url, entry, 'timed-out');
      release(entry);
    }, PREFETCH_TIMEOUT_MS);
    let isLoaded = true;
    try {
      await prefetchImage(url);
    } catch {
      isLoaded = false;
    }
    clock().clearTimeout(timeout);
    if (entry.prefetch !== prefetch) return;
    entry.prefetch = undefined;
    if (isLoaded) {
      live(url, entry, 'loaded');
    } else {
      // Let the rows render the image and fail on their own; the next holder retries.
      clock().clearTimeout(entry.lifetime);
      entry.state = 'idle';
    }
    release(entry);
    forgetIfUnused(url, entry);
  }

  return {
    /** Adds a row that shows the image. Returns an unregister function. */
    register(url: string, holder: string): () => void {
      const entry = entryOf(url);
      entry.holders.add(holder);
      if (entry.state === 'loaded' || entry.state === 'timed-out') entry.released.add(holder);
      else if (entry.state === 'idle') void startPrefetch(url, entry);
      return () => {
        entry.holders.delete(holder);
        entry.released.delete(holder);
        forgetIfUnused(url, entry);
      };
    },
    roleOf(url: string, holder: string): CoalescedImageRole {
      const entry = entries.get(url);
      const isShown =
        entry?.state === 'loaded' || entry?.state === 'timed-out' || entry?.released.has(holder);
      return isShown ? 'image' : 'wait';
    },
    /** Subscribes to the moment when the image's holders may reveal it. */
    subscribe(url: string, listener: () => void): () => void {
      const entry = entryOf(url);
      const subscription = entry.listeners.add(listener);
      return () => {
        subscription.remove();
        forgetIfUnused(url, entry);
      };
    },
  };
}
