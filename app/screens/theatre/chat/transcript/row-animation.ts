import { useEffect } from 'react';
import { clock, registerDevCliSurface, type TimerHandle } from '#app/platform';

/** How long a row keeps animating after it leaves the screen: it may come right back. */
export const ROW_STILL_DELAY_MS = 1000;

/** Tracks which rows may animate. */
export interface RowAnimationStore {
  setViewable(keys: readonly string[]): void;
  animates(key: string): boolean;
  /** Calls the listener synchronously whenever the row stops or resumes animating. */
  subscribe(key: string, listener: () => void): () => void;
  /** Starts stopping the animations of off-screen rows. Returns a stop function. */
  start(): () => void;
  inspect(): { viewable: string[]; leaving: string[]; still: string[] };
}

export function createRowAnimationStore(): RowAnimationStore {
  let viewable = new Set<string>();
  /** When each row stops animating, earliest first. */
  const leaving = new Map<string, number>();
  const still = new Set<string>();
  const watchers = new Map<string, Set<() => void>>();
  let isRunning = false;
  let timer: TimerHandle | null = null;

  function notify(keys: readonly string[]): void {
    for (const key of keys) for (const listener of [...(watchers.get(key) ?? [])]) listener();
  }

  function schedule(): void {
    const [earliest] = leaving.values();
    if (!isRunning || timer !== null || earliest === undefined) return;
    timer = clock().setTimeout(settle, Math.max(0, earliest - clock().monotonic()));
  }

  function settle(): void {
    timer = null;
    const now = clock().monotonic();
    const settled: string[] = [];
    for (const [key, deadline] of leaving) {
      if (deadline > now) break;
      leaving.delete(key);
      still.add(key);
      settled.push(key);
    }
    schedule();
    notify(settled);
  }

  return {
    setViewable(keys) {
      const next = new Set(keys);
      const deadline = clock().monotonic() + ROW_STILL_DELAY_MS;
      for (const key of viewable) if (!next.has(key) && watchers.has(key)) leaving.set(key, deadline);
      for (const key of next) leaving.delete(key);
      const woken = [...next].filter((key) => still.delete(key));
      viewable = next;
      schedule();
      notify(woken);
    },
    animates: (key) => !still.has(key),
    subscribe(key, listener) {
      const own = watchers.get(key) ?? new Set();
      watchers.set(key, own.add(listener));
      return () => {
        own.delete(listener);
        if (own.size > 0 || watchers.get(key) !== own) return;
        watchers.delete(key);
        leaving.delete(key);
        still.delete(key);
      };
    },
    start() {
      isRunning = true;
      schedule();
      return () => {
        isRunning = false;
        if (timer !== null) clock().clearTimeout(timer);
        timer = null;
      };
    },
    inspect: () => ({ viewable: [...viewable], leaving: [...leaving.keys()], still: [...still] }),
  };
}

export function useRegisterRowAnimationDevCli({ inspect }: RowAnimationStore): void {
  useEffect(
    () =>
      registerDevCliSurface('chat-rows', {
        meta: { doc: 'Which rows of the transcript move', actions: {} },
        inspect,
        actions: {},
      }),
    [inspect],
  );
}
