import { useEffect, useState } from 'react';
import { create } from 'zustand';
import { formatDigitalDuration } from '#app/components';
import { clock } from '#app/platform';

interface CountdownAnchor {
  remaining: number;
  updatedAt: number;
  paused: boolean;
}

interface CountdownStore {
  key: string | null;
  anchor: CountdownAnchor | null;
  read(key: string): CountdownAnchor | undefined;
  write(key: string, anchor: CountdownAnchor): void;
  reset(): void;
}

/** The latest ad's countdown, so that a remounted overlay resumes it. */
export const useTheatreAdCountdownStore = create<CountdownStore>((set, get) => ({
  key: null,
  anchor: null,
  read: (key) => (get().key === key && get().anchor) || undefined,
  write: (key, anchor) => set({ key, anchor }),
  reset: () => set({ key: null, anchor: null }),
}));

function resumeCountdown(key: string, initialSeconds: number): number {
  const anchor = useTheatreAdCountdownStore.getState().read(key);
  if (!anchor) return initialSeconds;
  if (anchor.paused) return anchor.remaining;
  const elapsed = Math.floor((clock().now() - anchor.updatedAt) / 1000);
  return elapsed >= anchor.remaining ? initialSeconds : anchor.remaining - elapsed;
}

/** The seconds left of the ad with this key. Re-renders every second: call it in a small component. */
export function useTheatreAdCountdown(initialSeconds: number, adKey: string, paused: boolean): number {
  // An ad can be reported before its length is known. Its countdown starts with the length.
  const key = `${adKey}|${initialSeconds > 0}`;
  const [count, setCount] = useState(() => ({ key, remaining: resumeCountdown(key, initialSeconds) }));
  if (count.key !== key) setCount({ key, remaining: initialSeconds });
  const { remaining } = count;

  useEffect(() => {
    useTheatreAdCountdownStore.getState().write(key, { remaining, updatedAt: clock().now(), paused });
    if (paused || remaining <= 0) return;
    const timer = clock().setTimeout(() => setCount({ key, remaining: Math.max(0, remaining - 1) }), 1000);
    return () => clock().clearTimeout(timer);
  }, [key, remaining, paused]);
  return remaining;
}

export const formatAdCountdownTime = (locale: string, seconds: number): string =>
  formatDigitalDuration(locale, Math.ceil(seconds));
