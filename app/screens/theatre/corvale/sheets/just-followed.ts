import { useEffect, useState } from 'react';
import { clock, type TimerHandle } from '#app/platform';

const JUST_FOLLOWED_MS = 6000;

/** The users followed in the last few seconds. An added id leaves by itself. */
export function useJustFollowed() {
  const [timers] = useState(() => new Map<string, TimerHandle>());
  const [ids, setIds] = useState<ReadonlySet<string>>(() => new Set());
  useEffect(
    () => () => {
      for (const timer of timers.values()) clock().clearTimeout(timer);
    },
    [timers],
  );

  function remove(userId: string): void {
    const timer = timers.get(userId);
    if (timer === undefined) return;
    clock().clearTimeout(timer);
    timers.delete(userId);
    setIds(new Set(timers.keys()));
  }
  function add(userId: string): void {
    remove(userId);
    const timer = clock().setTimeout(() => remove(userId), JUST_FOLLOWED_MS);
    setIds(new Set(timers.set(userId, timer).keys()));
  }
  return { has: (userId: string) => ids.has(userId), add, remove };
}
