import { useEffect, useState } from 'react';
import { useLatestRef } from '#app/platform';

/** Refreshes the offline section, or starts its first load. Resolves when that is over, and never rejects. */
export type OfflineRefreshHandle = () => Promise<void>;

interface OfflineRefreshOptions {
  onRefreshHandle(handle: OfflineRefreshHandle | null): void;
  /** Refreshes the section. Undefined until the section may load. */
  refresh: (() => Promise<void>) | undefined;
  openFetchGate(): void;
  enabled: boolean;
  settled: boolean;
}

/** Hands the section's refresh to the tab while the section is mounted. */
export function useOfflineRefreshHandle(options: OfflineRefreshOptions): void {
  const latest = useLatestRef(options);
  const [{ handle, releaseWaiters }] = useState(() => {
    const waiters: (() => void)[] = [];
    return {
      async handle(): Promise<void> {
        const { refresh, enabled, openFetchGate } = latest.current;
        if (refresh) return refresh();
        if (!enabled) return;
        await new Promise<void>((resolve) => {
          waiters.push(resolve);
          openFetchGate();
        });
      },
      releaseWaiters(): void {
        for (const resolve of waiters.splice(0)) resolve();
      },
    };
  });

  const isOver = options.settled || !options.enabled;
  useEffect(() => {
    if (isOver) releaseWaiters();
  }, [isOver, releaseWaiters]);

  useEffect(() => {
    latest.current.onRefreshHandle(handle);
    return () => {
      releaseWaiters();
      latest.current.onRefreshHandle(null);
    };
  }, [handle, releaseWaiters, latest]);
}
